/*
 * Handed on unchanged by RecordTransaction; INVALID is the default value.
 */
namespace Lumavale.Services;

public enum TransactionKind { INVALID, SALE, PURCHASE, TRADE }
