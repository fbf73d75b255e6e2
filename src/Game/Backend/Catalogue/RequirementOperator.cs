namespace Lumavale.Backend;

/// <summary>The exact operators differ from the others only for ids: they compare the whole id, not just its beginning.</summary>
public enum RequirementOperator { EqualTo, NotEqualTo, GreaterThan, LessThan, GreaterThanOrEqualTo, LessThanOrEqualTo, ExactEqualTo, NotExactEqualTo }
