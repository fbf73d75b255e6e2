namespace Lumavale.Framework;

/// <summary>What a loading screen may say while a service starts.</summary>
public interface IServiceLoadingMessage : IService
{
    string EssentialsLoadingMessage => "";
    string FinalLoadingMessage => "";
}
