namespace Lumavale.Meta;

[NotPatchable]
public sealed class ContentServerSettings : Asset
{
    /// <summary>Of the folder with the list of packs; "{0}" stands for the game's version. Empty: the server on this machine.</summary>
    public string Address { get; set; } = "";
}
