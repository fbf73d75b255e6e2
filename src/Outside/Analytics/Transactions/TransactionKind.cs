namespace Lumavale.Outside.Analytics;

public enum TransactionKind { INVALID, SALE, PURCHASE, TRADE }
