namespace Lumavale.LevelLab;

sealed class Options
{
    const string Usage = """
        LevelLab [LEVEL...]      a part of the key is enough ("main/01"); those of the game without any
          --games 200            plays each level so often and prints how that went
          --player Newcomer      another than the ordinary one; also a name of AIMoveSearchType
          --needs                prints after how many moves each game was won, had there been enough
          --kinds                prints in which levels each kind stands, and which boards are nearly a full square
          --show                 prints how each board begins and how a game ends
          --soak 1000000         makes so many moves by chance, also on boards made by chance, to find what breaks
          --mutate 1000000       reads so many damaged level files
          --seed 1               that of the first game; the others count on from it
        """;

    /// <summary>Parts of the keys of the levels to play.</summary>
    public List<string> Levels { get; } = [];

    public int Games { get; private set; } = 200;

    public int Seed { get; private set; } = 1;

    public Player Player { get; private set; } = Players.Ordinary;

    public bool Needs { get; private set; }

    public bool Kinds { get; private set; }

    public bool Shows { get; private set; }

    public int Moves { get; private set; }

    public int Mutations { get; private set; }

    /// <summary>None, after a word about how it is done, when the arguments are wrong.</summary>
    public static Options? Read(string[] arguments)
    {
        var options = new Options();
        try
        {
            for (var i = 0; i < arguments.Length; i++)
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
