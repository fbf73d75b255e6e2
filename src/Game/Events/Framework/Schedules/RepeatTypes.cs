namespace Lumavale.Events;

public enum RepeatTypes { None, Minutes, Hours, Days, Weeks, Months }
