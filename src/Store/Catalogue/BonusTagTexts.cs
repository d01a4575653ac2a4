/*
 * Holds the badge text of one language, null without one.
 */
using Newtonsoft.Json;

namespace Lexaloo.Store;

public sealed record BonusTagTexts([property: JsonProperty("badge_tag_text")] string? Badge);
