namespace Lumavale.Utilities;

/// <summary>The objects that are active while a key is the chosen one.</summary>
public class ToggleMapping<TKey> : GenericMapping<TKey, List<SceneObject>>;
