using System.Net;
using Lumavale.Backend;

namespace Lumavale.Screens.Hub;

/// <summary>Opens the support form. From the moment it is loaded, this panel records the latest errors for that form.</summary>
public sealed class PNL_Help : UIPanel_Validated
{
    const int maxErrors = 5, maxErrorStackLines = 2, maxErrorStackLength = 1000;

    readonly Queue<string> errorQueue = new(maxErrors);

    /// <summary>The recorded errors, cut to <c>maxErrorStackLength</c> characters unless there is only one.</summary>
    public string GetErrorBody()
    {
        string body = string.Join("\n\n", errorQueue);
        return errorQueue.Count > 1 && body.Length > maxErrorStackLength ? body[..maxErrorStackLength] : body;
    }

    [NotPatchable]
    public void UI_StartTicket(string title)
    {
        var pages = WebPages.Instance;
        var fields = new OrderedDictionary<string, string>
        {
            [pages.VersionField] = $"{CurrentBundleVersion.Version}",
            [pages.PlatformField] = $"{Platform.Current}",
            [pages.PlayerField] = ServerService.User.UserData.UserMasterId,
            [pages.ErrorsField] = GetErrorBody(),
        };
        if (!string.IsNullOrWhiteSpace(title)) fields[pages.TitleField] = title;
        string query = string.Concat(fields.Select(field => $"&{field.Key}={WebUtility.UrlEncode(field.Value)}"));
        WebPages.Open(pages.SupportForm == "" ? "" : pages.SupportForm + query, "Support", fields).Forget(Name);
    }

    protected override void OnInit_Validated()
    {
        EngineLog.Written += ApplicationOnlogMessageReceived;
        App.Quitting += () => EngineLog.Written -= ApplicationOnlogMessageReceived;
    }

    /// <summary>Runs on the thread that has logged.</summary>
    void ApplicationOnlogMessageReceived(LogLine line)
    {
        if (line.Kind != LogKind.Error) return;
        string[] frames = ServerService.CompressStackTrace(ServerService.TraceOf(line), maxErrorStackLength, maxErrorStackLines);
        if (frames.Length > 0) MainThread.Post(() =>
        {
            if (errorQueue.Count == maxErrors) errorQueue.Dequeue();
            errorQueue.Enqueue($"{line.Text}\n{string.Join('\n', frames)}\n");
        });
    }
}
