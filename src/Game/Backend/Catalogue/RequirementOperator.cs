namespace Lumavale.Backend;

/// <summary>The exact ones differ from the others only where ids are matched: they want the whole id, not its beginning.</summary>
public enum RequirementOperator { EqualTo, NotEqualTo, GreaterThan, LessThan, GreaterThanOrEqualTo, LessThanOrEqualTo, ExactEqualTo, NotExactEqualTo }
