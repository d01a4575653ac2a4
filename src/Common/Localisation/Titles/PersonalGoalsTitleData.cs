/*
 * Gives personal goals their own type; the texts and their choice come from TitleData.
 */
namespace Lexaloo.Common.Localisation;

public sealed class PersonalGoalsTitleData : TitleData;
