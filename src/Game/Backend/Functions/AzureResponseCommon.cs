using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Lumavale.Backend;

/// <summary>The members of every function's answer. The methods are for a real backend, which fills it.</summary>
public class AzureResponseCommon
{
    const JsonIgnoreCondition Absent = JsonIgnoreCondition.WhenWritingNull;

    [JsonIgnore(Condition = Absent)] public string? JsonLogs;
    [JsonIgnore(Condition = Absent)] public string? Exception;
    [JsonIgnore(Condition = Absent)] public string? ExceptionStacktrace;
    [JsonIgnore(Condition = Absent)] public List<JsonObject>? APIErrors;

    /// <summary>An error that is shown to the player.</summary>
    [JsonIgnore(Condition = Absent)] public string? DisplayedError;

    public int APICalls;

    /// <summary>What has changed, under the <see cref="CommonResponseKeys"/>, in the order in which it is to be applied.</summary>
    [JsonIgnore(Condition = Absent)] public JsonObject? CommonResponseData;

    [JsonIgnore] public InventoryChanges? InventoryChangeEvents;
    [JsonIgnore] public Dictionary<string, int>? StatisticChangeEvents;
    [JsonIgnore] public Dictionary<string, int>? StatisticChangeVersionEvents;

    public void AddLog(string log) => JsonLogs += log + "\n";

    /// <summary>Has the game add the amount to the statistic. A second amount for the same statistic replaces the first.</summary>
    public void AddStatisticChange(string statistic, int amount)
    {
        StatisticChangeEvents ??= [];
        StatisticChangeEvents[statistic] = amount;
        AddResponseData(CommonResponseKeys.StatisticUpdates, StatisticChangeEvents);
    }

    public void UpdateStatisticVersion(string statistic, int version)
    {
        StatisticChangeVersionEvents ??= [];
        StatisticChangeVersionEvents[statistic] = version;
        AddResponseData(CommonResponseKeys.StatisticVersionUpdates, StatisticChangeVersionEvents);
    }

    public void AddCurrencyChange(object? changeResponse) => Change(all =>
    {
        all.virtualCurrencyChanges ??= [];
        all.virtualCurrencyChanges.Add(JsonHelper.ToNode(changeResponse)?.AsObject());
    });

    public void AddItemChange(object? changeResponse) => Change(all =>
    {
        all.itemChanges ??= [];
        all.itemChanges.Add(JsonHelper.ToNode(changeResponse)?.AsObject());
    });

    public void RemoveItem(string itemInstanceID) => Change(all =>
    {
        all.removedItems ??= [];
        all.removedItems.Add(itemInstanceID);
    });

    public void AddResponseData(string responseDataKey, object? data)
    {
        CommonResponseData ??= [];
        CommonResponseData[responseDataKey] = JsonHelper.ToNode(data);
    }

    void Change(Action<InventoryChanges> change)
    {
        InventoryChangeEvents ??= new();
        change(InventoryChangeEvents);
        AddResponseData(CommonResponseKeys.InventoryChanges, InventoryChangeEvents);
    }
}
