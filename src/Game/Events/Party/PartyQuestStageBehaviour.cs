using Lumavale.Match3;

namespace Lumavale.Events;

/// <summary>Draws how many players are left after one stage: from a table or, without one, from the share of players who drop out.</summary>
public sealed class PartyQuestStageBehaviour
{
    /// <summary>Number of stages cleared before this one.</summary>
    public int stage;

    public float DeathMin = .15f, DeathMax = .25f, DeathHardLevelMin = .35f, DeathHardLevelMax = .5f;

    /// <summary>Limits for the number of players left. The tables aren't bound by them.</summary>
    public int MaxRemaining = 99, MinRemaining;

    public ProbabilityPoint[] probabilityTable = [], newPlayerProbabilityTable = [];

    public int DrawSurvivors(int playerCount, bool newPlayerSegment, Match3LevelDifficulty difficulty)
    {
        var table = newPlayerSegment ? newPlayerProbabilityTable : probabilityTable;
        if (table.Length > 0)
        {
            float drawn = Chance.Range(0, table.Sum(point => point.weighting));
            float sum = 0;
            foreach (var point in table)
            {
                sum += point.weighting;
                if (drawn <= sum) return point.players;
            }
            return playerCount;
        }
        bool isHard = difficulty is Match3LevelDifficulty.hard or Match3LevelDifficulty.superHard;
        float death = isHard ? Chance.Range(DeathHardLevelMin, DeathHardLevelMax) : Chance.Range(DeathMin, DeathMax);
        int left = (int)((1 - death) * playerCount);
        return left < MinRemaining ? MinRemaining : Math.Min(left, MaxRemaining);
    }

    public sealed class ProbabilityPoint
    {
        public int players;
        public float weighting;
    }
}
