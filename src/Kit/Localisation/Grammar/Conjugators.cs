/*
 * Holds, for each of five languages, the table of words that merge with a following article. Each
 * field is the Join method of its own Contractions, which picks the row by the article that begins
 * the replacement and then the pair by the word before it. Without a match the two are joined
 * unchanged.
 */
namespace Brisko.Content.QLocalization;

/// <summary>
/// Pairs are split at single spaces and words are looked up in lower case. A doubled space or a
/// repeated word in a row throws while the fields are initialised, which makes the whole class
/// unusable.
/// </summary>
public static class Conjugators
{
    public static readonly Conjugator De = new Contractions(
        "de-DE",
        ("der", "an=am bei=beim in=im von=vom zu=zum"),
        ("die", "zu=zur"),
        ("das", "an=ans in=ins zu=zum von=vom bei=beim"),
        ("den", "an=am bei=beim in=im von=vom zu=zum")
    ).Join;

    public static readonly Conjugator Es = new Contractions("es-ES", ("el", "de=del a=al")).Join;

    public static readonly Conjugator Fr = new Contractions(
        "fr-FR",
        ("le", "de=du à=au"),
        ("les", "de=des à=aux"),
        ("un", "de=d'un"),
        ("une", "de=d'une"),
        ("des", "de=d'/de")
    ).Join;

    public static readonly Conjugator It = new Contractions(
        "it-IT",
        ("le", "a=alle su=sulle con=colle in=nelle di=delle da=dalle"),
        ("lo", "a=allo su=sullo con=collo in=nello di=dello da=dallo"),
        ("il", "a=al su=sul con=col in=nel di=del da=dal"),
        ("gli", "a=agli su=sugli con=cogli in=negli di=degli da=dagli"),
        ("l'", "a=all' su=sull' con=coll' in=nell' di=dell' da=dall'"),
        ("i", "a=ai su=sui con=coi in=nei di=dei da=dai"),
        ("la", "a=alla su=sulla con=colla in=nella di=della da=dalla")
    ).Join;

    public static readonly Conjugator Pt = new Contractions(
        "pt-BR",
        ("o", "de=do em=no por=pelo a=ao"),
        ("a", "de=da em=na por=pela a=à"),
        ("os", "de=dos em=nos por=pelos a=aos"),
        ("as", "de=das em=nas por=pelas a=às")
    ).Join;
}
