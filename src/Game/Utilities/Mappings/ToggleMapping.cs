namespace Lumavale.Utilities;

/// <summary>The objects that are active while a key is the chosen one.</summary>
public class ToggleMapping<TKey> : GenericMapping<TKey, List<SceneObject>>;

/// <summary>The things that are on while a key is the chosen one.</summary>
public class ComplexToggleMapping<TKey> : GenericMapping<TKey, List<ToggleTarget>>;
