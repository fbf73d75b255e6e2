namespace Lumavale.Meta;

[NotPatchable]
public sealed class ContentServerSettings : Asset
{
    /// <summary>
    /// The address of the folder with the list of packs, in which "{0}" stands for the game's version. If it is empty, a server on this machine is
    /// used.
    /// </summary>
    public string Address { get; set; } = "";
}
