/*
 * Carries a player's HqxId as a record, so instances compare by value.
 */
using Lexaloo.Common.Identifiers;

namespace Lexaloo.Simulation.Record.Plain;

public sealed record GameRecordUser(HqxId HqxId) : IUserModel;
