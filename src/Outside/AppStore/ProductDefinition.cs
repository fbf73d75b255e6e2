namespace Lumavale.Outside.AppStore;

public sealed record ProductDefinition(string Id, ProductType Type);
