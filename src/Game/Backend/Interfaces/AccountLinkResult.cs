/*
 * Tells how linking a social account ended; Failed is the default value.
 */
namespace Lumavale.Backend;

public enum AccountLinkResult { Failed, AccountAlreadyHasLink, Successful }
