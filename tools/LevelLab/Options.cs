namespace Lumavale.LevelLab;

sealed class Options
{
    public Options(string[] arguments)
    {
        for (var i = 0; i < arguments.Length; i++)
        {
            switch (arguments[i])
            {
                case "--games": Games = int.Parse(arguments[++i]); break;
                case "--seed": Seed = int.Parse(arguments[++i]); break;
                case "--show": Shows = true; break;
                case "--soak": Moves = int.Parse(arguments[++i]); break;
                case "--mutate": Mutations = int.Parse(arguments[++i]); break;
                case "--search": Search = Enum.Parse<AIMoveSearchType>(arguments[++i]); break;
                default: Levels.Add(arguments[i]); break;
            }
        }
    }

    /// <summary>Parts of the keys of the levels to play; all levels without any.</summary>
    public List<string> Levels { get; } = [];

    public int Games { get; } = 200;

    public int Seed { get; } = 1;

    /// <summary>Prints how each board begins, and how one game ends.</summary>
    public bool Shows { get; }

    /// <summary>Moves by chance to make instead.</summary>
    public int Moves { get; }

    /// <summary>Damaged level files to read instead.</summary>
    public int Mutations { get; }

    public AIMoveSearchType Search { get; } = AIMoveSearchType.BestForGoal;
}
