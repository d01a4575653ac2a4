/*
 * Gives weekly challenges their own type; the texts and their choice come from TitleData.
 */
namespace Lexaloo.Common.Localisation;

public sealed class WeeklyChallengeTitleData : TitleData;
