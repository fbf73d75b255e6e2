using Lumavale.Outside.Social;
using Lumavale.Services;

namespace Lumavale.Backend;

/// <summary>The player's social account: its token, name and address. The <see cref="ServerService"/> signs in to the backend with it.</summary>
[NotPatchable]
public sealed class FacebookService : IServiceAsync, IServicePriority
{
    const float SecondsForAnAnswer = 3;

    readonly ISocialSignIn network = new LocalSocialSignIn(PNL_LocalSignIn.AskForName);

    public int ServicePriority => 1;
    public string EssentialsLoadingMessage => "Connecting with Facebook";

    public string? UserName { get; private set; }
    public string? UserEmail { get; private set; }
    public bool IsLoggedIn => network.Token != null;
    public string FBAccessToken => network.Token?.Text ?? "";
    public string FBUserId => network.Token?.UserId ?? "";

    public async Task InitEssentials()
    {
        await network.Activate(AnalyticsManager.UserId).EndsWithin(SecondsForAnAnswer);
        if (IsLoggedIn) await UpdateNameAndEmail(); // a sign-in lasts from one start to the next
    }

    public Task InitFinal() => Task.CompletedTask;

    /// <summary>Asks the player; true when there is a token afterwards.</summary>
    public async Task<bool> LoginWithFacebook()
    {
        if (IsLoggedIn) network.LogOut();
        var login = await network.LogIn("user_friends", "email");
        if (login.Token is not { Text.Length: > 0 })
        {
            EngineLog.Info($"Login to Facebook failed, Cancelled: {login.Cancelled}, Error: {login.Error}, "
                + $"Error Lookup: {login.ErrorLookup}, Raw Result: {login.RawResult}");
            if (!login.Cancelled) AsyncCall.ShowErrorPopup(new LocID("Error_Connection")).Forget("Telling of a failed sign-in");
            return false;
        }
        EngineLog.Info("Login to Facebook successful, fetching user name");
        await UpdateNameAndEmail();
        return true;
    }

    /// <summary>Asks the network for both. It never fails: without an answer both are null.</summary>
    public async Task UpdateNameAndEmail()
    {
        UserName = null;
        UserEmail = null;
        var asking = network.Get("me?fields=name,email");
        var answer = await asking.EndsWithin(SecondsForAnAnswer) ? await asking : new SocialAnswer(null, "No answer");
        if (!answer.Error.IsNullOrEmpty())
        {
            EngineLog.Warning("Failed to fetch Facebook username: " + answer.Error);
            return;
        }
        try
        {
            var account = JsonHelper.Parse(answer.RawResult!)!.AsObject();
            UserName = account["name"]?.ToString();
            UserEmail = account["email"]?.ToString();
            EngineLog.Info("Fetched Facebook user name: " + UserName);
        }
        catch (Exception) { EngineLog.Error("Failed to fetch facebook user name, raw result: " + answer.RawResult); }
    }

    /// <summary>Leaves the backend first, so that the player stays signed in if it can't be reached.</summary>
    public async Task LogoutOfFacebook()
    {
        await Service.Get<ServerService>().LogOutOfSocialAccounts();
        ForgetAccount();
    }

    /// <summary>Signs out of the network only.</summary>
    public void ForgetAccount()
    {
        network.LogOut();
        UserName = null;
        UserEmail = null;
    }
}
