namespace Lumavale.Screens.Hub;

/// <summary>How a loading transition moves.</summary>
public enum LoadingTransitionType { Default, Rapid }
