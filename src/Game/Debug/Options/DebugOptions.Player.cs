using Lumavale.Backend;
using Lumavale.LevelFlow;
using Lumavale.Meta;
using Lumavale.Screens.Hub;
using Lumavale.Tutorial;

namespace Lumavale.Debugging;

// Currencies, weddings and account. A number that was entered here is shown from then on, even when the real one changes.
public sealed partial class DebugOptions
{
    const string Currency = "Currency", Tasks = "Tasks", Account = "Account";

    readonly Dictionary<string, int> temporaryCurrencies = [];
    int? temporaryWeddingId, temporaryTasksCompleted;

    [Listed(Currency, Min = 0)]
    public int Stars
    {
        get => temporaryCurrencies.GetValueOrDefault(VirtualCurrencyNames.Stars, (int)PlayerData.MetaCurrencyCount);
        set
        {
            temporaryCurrencies[VirtualCurrencyNames.Stars] = value;
            RunOnDebuggerClose(SaveStarsCurrency);
        }
    }

    [Listed(Currency, Min = 0, Step = 500)]
    public int Coins
    {
        get => temporaryCurrencies.GetValueOrDefault(VirtualCurrencyNames.Cash, (int)PlayerData.SCCount);
        set
        {
            temporaryCurrencies[VirtualCurrencyNames.Cash] = value;
            RunOnDebuggerClose(SaveCoinsCurrency);
        }
    }

    [Listed(Tasks, "Starts the next wedding, with no task done")]
    public int CompletedWeddings
    {
        get => temporaryWeddingId ?? Core.WeddingId;
        set
        {
            temporaryWeddingId = Math.Clamp(value, 0, Service.Get<TaskService>().TaskSceneCount - 1);
            RunOnDebuggerClose(SaveWeddingID);
        }
    }

    [Listed(Tasks, "Completed tasks of the present wedding", Min = 0)]
    public int CompletedTasks
    {
        get => temporaryTasksCompleted ?? Core.CompletedTasks.Count;
        set
        {
            temporaryTasksCompleted = Math.Min(value, Service.Get<TaskService>().GetCurrentWeddingDecorationItemsTemplate().Count);
            RunOnDebuggerClose(SaveWeddingTasks);
        }
    }

    [Listed(Account, "Decides how strong the events' rivals are", Min = 0)]
    public float AverageLevelsCompletedPerDay { get => Core.AvgLevels; set => EditCoreData(core => core.AvgLevels = value); }

    static IPlayerMatch3Data PlayerData => Match3.Match3Api.PlayerData;

    [Listed(Tasks, "Goes back to the start of the first wedding")]
    public void ResetTaskProgress()
    {
        EditCoreData(core =>
        {
            core.WeddingId = 0;
            core.WeddingName = "";
            core.CompletedTasks = [];
        });
        RunOnDebuggerClose(ShowVenue);
    }

    [Listed(Account, "Copies the player's id to the clipboard", DisplayName = "Copy PlayFab ID")]
    public void CopyPlayFabID() => Clipboard.Text = PlayFabAuthenticationAdapter.PlayerMasterID ?? "";

    [Listed(Account, "Marks the whole tutorial as done")]
    public void SkipFTUE() => EditCoreData(core => core.CompletedFTUEs = FTUEService.AllCompleted);

    [Listed(Account, "Marks the whole tutorial as not done")]
    public void ResetFTUE() => EditCoreData(core => core.CompletedFTUEs = "");

    [Listed(Account, "Makes the game log in again")]
    public void ExpireLoginToken() => ServerService.Server.Authentication.ForceLoginTokenExpiry();

    [Listed(Account, "Deletes the account for good, and ends the game", AsksFirst = true, ClosesConsole = true)]
    public async Task DeleteAccount()
    {
        if (await Send(Service.Get<ServerService>().DeletePlayerAccount)) App.Quit();
    }

    Task SaveStarsCurrency() => SaveCurrency(VirtualCurrencyNames.Stars, Stars);

    Task SaveCoinsCurrency() => SaveCurrency(VirtualCurrencyNames.Cash, Coins);

    async Task SaveCurrency(string code, int amount)
    {
        if (Match3.Match3Api is OfflineMatch3API offline)
        {
            if (code == VirtualCurrencyNames.Stars) offline.SetMetaCurrencyCount((uint)amount);
            else offline.SetSCCurrency((uint)amount);
        }
        else if (amount != User.Currency.GetCurrencyAmount(code)) await Send(() => User.Debug_SetVirtualCurrencyAsync(code, amount));
    }

    async Task SaveWeddingID()
    {
        if (await Send(() => User.Debug_SetCurrentWeddingID(CompletedWeddings))) await ShowVenue();
    }

    async Task SaveWeddingTasks()
    {
        if (await Send(() => User.Debug_SetCurrentWeddingTask(CompletedTasks))) await ShowVenue();
    }

    /// <summary>Shows the venue again. Outside the hub there is nothing to do, because the hub shows it when it is entered.</summary>
    static async Task ShowVenue()
    {
        if (!FSM_HubWorld.InHub) return;
        await Service.Get<EnvironmentService>().ShowCurrentWeddingEnvironment(showDecoration: true, hideOtherEnvironments: true);
        if (Scenes.First<RepairIcons>() is { } marks) await marks.RefreshRepairIcons();
    }
}
