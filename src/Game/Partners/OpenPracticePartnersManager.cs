using Lexaloo.App;

namespace Lexaloo.Game;

/// <summary>Practice partners whom everybody knows as such.</summary>
public sealed class OpenPracticePartnersManager(ExvoManager experiments, GamesManager games, UserManager users)
    : BasePracticePartnersManager(
        experiments,
        games,
        users,
        ExvoOptimizations.OpenPracticePartners,
        UserGroup.OpenPracticePartners
    );
