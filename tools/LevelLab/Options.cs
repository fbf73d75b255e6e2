namespace Lumavale.LevelLab;

sealed class Options
{
    const string Usage = """
        LevelLab [LEVEL...]      the levels, by a part of the key ("main/01"); all levels of the game if none is given
          --games 200            number of games for each level; prints a line of results for each
          --player Newcomer      who plays: Ordinary (the default), Newcomer or a name of AIMoveSearchType
          --needs                prints how many moves each game needs for a win, with up to 45 moves
          --kinds                prints the levels in which each kind is used, and those with nearly full square boards
          --show                 prints each board at its start, and at the end of a game
          --soak 1000000         plays this many random moves, also on random boards, to find faults
          --mutate 1000000       reads this many damaged level files, to find faults
          --seed 1               seed of the first game; each further game has the next number
        """;

    /// <summary>Parts of the keys of the levels to play.</summary>
    public List<string> Levels { get; } = [];

    public int Games { get; private set; } = 200;

    public int Seed { get; private set; } = 1;

    public Player Player { get; private set; } = Players.Ordinary;

    public bool Needs { get; private set; }

    public bool Kinds { get; private set; }

    /// <summary>True to show one game of each level, whatever <see cref="Games"/> says.</summary>
    public bool Shows { get; private set; }

    public int Moves { get; private set; }

    public int Mutations { get; private set; }

    /// <summary>Returns null, and prints the usage, when the arguments are wrong.</summary>
    public static Options? Read(string[] arguments)
    {
        var options = new Options();
        try
        {
            for (int i = 0; i < arguments.Length; i++)
            {
                switch (arguments[i])
                {
                    case "--games": options.Games = int.Parse(arguments[++i]); break;
                    case "--seed": options.Seed = int.Parse(arguments[++i]); break;
                    case "--player": options.Player = Players.Find(arguments[++i]); break;
                    case "--needs": options.Needs = true; break;
                    case "--kinds": options.Kinds = true; break;
                    case "--show": options.Shows = true; break;
                    case "--soak": options.Moves = int.Parse(arguments[++i]); break;
                    case "--mutate": options.Mutations = int.Parse(arguments[++i]); break;
                    case ['-', ..]: throw new FormatException();
                    default: options.Levels.Add(arguments[i]); break;
                }
            }
            if (options.Levels.Count == 0) options.Levels.AddRange("levels/main/", "levels/endless/");
            return options;
        }
        catch (Exception error) when (error is FormatException or ArgumentException or IndexOutOfRangeException)
        {
            Console.Error.WriteLine(Usage);
            return null;
        }
    }
}
