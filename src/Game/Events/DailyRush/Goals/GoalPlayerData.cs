using System.Text.Json;
using System.Text.Json.Serialization;

namespace Lumavale.Events;

/// <summary>A goal as it was given to the player; it is stored, so that it stays the same when a <see cref="DailyRushSet"/> changes.</summary>
public class GoalPlayerData
{
    public int requiredCount;
    /// <summary>The tier's, for analytics.</summary>
    public string? MetaData;

    /// <summary>Writes the fields of the derived class, too. Reads only those of the base: the event then reads the goal again, as the class that belongs to it.</summary>
    internal sealed class WithItsOwnFields : JsonConverter<GoalPlayerData>
    {
        public override GoalPlayerData? Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            JsonSerializer.Deserialize<GoalPlayerData>(ref reader, options);

        public override void Write(Utf8JsonWriter writer, GoalPlayerData value, JsonSerializerOptions options) =>
            JsonSerializer.Serialize(writer, value, value.GetType(), options);
    }
}

public sealed class TilesGoalPlayerData : GoalPlayerData
{
    public DailyRushGoalCollectTiles.CollectableTileTypes collectableTile;
}

public class PowerupsGoalPlayerData : GoalPlayerData
{
    public string powerupType = "";
}

public sealed class CreatePowerupsGoalPlayerData : PowerupsGoalPlayerData;

public sealed class UsePowerupsGoalPlayerData : PowerupsGoalPlayerData;
