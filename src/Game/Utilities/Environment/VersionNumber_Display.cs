namespace Lumavale.Utilities;

/// <summary>Writes the version and the revision into the label of its object.</summary>
public sealed class VersionNumber_Display : Component
{
    protected override void OnStart()
    {
        if (Get<TextLabel>() is { } label) label.Text = $"v{VersionNumber.Version_Major}.{VersionNumber.Version_Minor}\n{VersionNumber.SSH_ID}";
    }
}
