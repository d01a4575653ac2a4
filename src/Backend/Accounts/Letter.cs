/*
 * Builds the letter that carries a login code, in the language of the player's game. WithCode
 * picks subject and text by language and puts the code into both; the result is plain data that
 * the caller passes on.
 */
namespace Lexaloo.Backend;

/// <summary>What would come by e-mail.</summary>
public sealed record Letter(string To, string Subject, string Text)
{
    /// <summary>
    /// The keys are languages in lower case, without a region. Subject and text both take the code
    /// as {0}, and the texts name ten minutes, which must match the life of a code in EmailProofs.
    /// </summary>
    private static readonly Dictionary<string, (string Subject, string Text)> Codes = new()
    {
        ["de"] = (
            "Dein Code für Lexaloo: {0}",
            "Hallo!\n\nDein Code ist {0}. Gib ihn im Spiel ein, er gilt zehn Minuten.\n\nDu hast keinen Code angefordert? Dann brauchst du nichts zu tun."
        ),
        ["en"] = (
            "Your code for Lexaloo: {0}",
            "Hello!\n\nYour code is {0}. Enter it in the game within ten minutes.\n\nYou didn’t ask for a code? Then there is nothing you need to do."
        ),
        ["es"] = (
            "Tu código para Lexaloo: {0}",
            "¡Hola!\n\nTu código es {0}. Escríbelo en el juego; es válido durante diez minutos.\n\n¿No has pedido ningún código? Entonces no tienes que hacer nada."
        ),
        ["fr"] = (
            "Ton code pour Lexaloo\u00A0: {0}",
            "Bonjour\u00A0!\n\nTon code est {0}. Saisis-le dans le jeu, il est valable dix minutes.\n\nTu n’as pas demandé de code\u00A0? Alors tu n’as rien à faire."
        ),
        ["it"] = (
            "Il tuo codice per Lexaloo: {0}",
            "Ciao!\n\nIl tuo codice è {0}. Inseriscilo nel gioco entro dieci minuti.\n\nNon hai chiesto un codice? Allora non devi fare nulla."
        ),
        ["pt"] = (
            "Seu código para o Lexaloo: {0}",
            "Olá!\n\nSeu código é {0}. Digite-o no jogo em até dez minutos.\n\nNão pediu um código? Então você não precisa fazer nada."
        ),
    };

    /// <param name="locale">Begins with the language, as "pt_BR". Others than the game's are answered in English.</param>
    public static Letter WithCode(string to, string code, string? locale)
    {
        // "pt_BR" and "PT-br" both become "pt". A null locale or an unknown language finds no
        // entry and gets the English one, so that key must stay.
        var (subject, text) = Codes.GetValueOrDefault(locale?.Split('_', '-')[0].ToLowerInvariant() ?? "", Codes["en"]);
        return new Letter(to, string.Format(null, subject, code), string.Format(null, text, code));
    }
}
