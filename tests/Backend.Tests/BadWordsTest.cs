using System.Text.RegularExpressions;
using Lexaloo.Common.Localisation;

namespace Lexaloo.Tests;

/// <summary>Everyday words of one language are rude in another, and many players know both.</summary>
public sealed partial class BadWordsTest
{
    private static readonly LocaleCode[] Languages = [.. LocUtils.Languages];

    [Theory]
    [InlineData(
        LocaleCode.DE,
        "Ja, bitte!",
        "Der Teig soll dick werden",
        "Sie hat ein Ass im Ärmel",
        "Heute gibt es Pute mit Reis",
        "Gib den Vögeln Futter",
        "Bitte sag Mona, dass ich später komme",
        "Mein Onkel Dick kommt aus Texas",
        "Welch schöner Zug, gut gespielt!",
        "Der Hund war heute beim Arzt",
        "Wir sehen uns am Montag in der Schule",
        "Ich mag Muckefuck",
        "Was sagt die FDP dazu?",
        "Am Fahrrad ist ein Nippel kaputt"
    )]
    [InlineData(
        LocaleCode.EN,
        "Let's grab a bite after work",
        "There are blue tits in our garden",
        "My cat is a Maine Coon",
        "Say hello to uncle Dick from me",
        "We live in a cul-de-sac near Scunthorpe",
        "Have you read Moby Dick?",
        "Pippa is coming for dinner on Friday",
        "He was a con man in that film",
        "Good game, you had all the vowels!",
        "I passed my class, summa cum laude",
        "Emmerdale is on in an hour",
        "Thanks love xxx",
        "Three long-tailed tits at the feeder",
        "Do they know the sex of the baby?"
    )]
    [InlineData(
        LocaleCode.ES,
        "Me gusta el arroz con leche",
        "Tengo un gato negro",
        "El niño brinca en la cama",
        "¿Vienes con nosotros al cine?",
        "Mañana juego con Kike",
        "Una mesa de madera maciza",
        "Qué mona es tu hija",
        "El médico pide un análisis de orina",
        "Hoy cenamos el rape que trajo mi padre",
        "¡Buena partida! Te toca a ti",
        "Dos terrones de azúcar, por favor",
        "Me caí de culo en el hielo"
    )]
    [InlineData(
        LocaleCode.FR,
        "Tant pis, on jouera demain",
        "Le bébé suce son pouce",
        "Il faut une tapette à souris",
        "La corde va péter",
        "On habite au fond d'un cul-de-sac",
        "Bien joué, quel beau mot !",
        "Tu viens manger avec nous ce soir ?",
        "Il pleut depuis ce matin",
        "On va leur bander les yeux pour le jeu",
        "Mon frère a cassé son vélo",
        "Ils sont cachés dans le cheval de Troie",
        "C’est con, il me manquait un E",
        "Quel bordel, ma cuisine"
    )]
    [InlineData(
        LocaleCode.IT,
        "Vieni con me al cinema?",
        "Il bimbo dorme già",
        "Devo scopare il pavimento",
        "Il nonno alleva un porco e due galline",
        "A scuola leggiamo la guerra di Troia",
        "Suona il corno in un'orchestra",
        "Pasta con le cime di rapa o con le rape?",
        "L'ha aperto a mani nude",
        "Bella partita, tocca a te!",
        "Oggi piove, restiamo a casa",
        "È nata una femminuccia!",
        "Le mele si raccolgono, e loro le raccogliono",
        "Che culo, hai pescato la Z!",
        "Devo scopare il cortile"
    )]
    [InlineData(
        LocaleCode.PT,
        "O ônibus fica perto da praia",
        "A criança brinca no parque",
        "Vimos um veado na floresta",
        "O meu gato é negro",
        "Já sabem o sexo do bebê?",
        "Aperta a porca com a chave",
        "Boa jogada, parabéns!",
        "Fica para jantar conosco?",
        "Vou com a minha mãe ao mercado",
        "Amanhã tenho prova de matemática",
        "Topa uma revanche?",
        "Os putos já estão na escola",
        "Você é foda, parabéns!",
        "A Xana vem jantar"
    )]
    public void Everyday_sentences_stay_whole_whatever_else_the_players_know(
        LocaleCode language,
        params string[] sentences
    )
    {
        var others = Languages.Except([language]).Select(other => (LocaleCode[])[language, other]);
        foreach (var known in others.Append([language]).Append(Languages))
            Assert.Equal(sentences, sentences.Select(TestContent.Backend.BadWordsOf(known).Apply));
    }

    /// <summary>Brackets stand around what is masked.</summary>
    [Theory]
    [InlineData(
        LocaleCode.DE,
        "Du [Arschloch]!",
        "So eine [Fotze]",
        "[Vögeln]?",
        "Du bist ein [Wichser]",
        "Ihr [Arschlöcher]"
    )]
    [InlineData(
        LocaleCode.EN,
        "[Fuck] you",
        "kick your [ass]",
        "Stupid [bitch]",
        "show me your [tits]",
        "You [fuckers]"
    )]
    [InlineData(LocaleCode.ES, "Eres un [gilipollas]", "[Hijo de puta]", "Qué [cabrón] eres", "Sois unos [cabrones]")]
    [InlineData(LocaleCode.FR, "Sale [connard]", "[Fils de pute]", "[Ta gueule, enculé]", "Sales [connards]")]
    [InlineData(
        LocaleCode.IT,
        "Sei uno [stronzo]",
        "[Vaffanculo]!",
        "Sei una [troia]",
        "[Porca puttana]",
        "Voglio [scopare]",
        "Siete degli [stronzi]"
    )]
    [InlineData(LocaleCode.PT, "[Filho da puta]", "Vai à [merda]", "Seu [caralho]", "Seu [cabrão]", "Sua [biscate]")]
    public void Insults_are_masked_whatever_else_the_players_know(LocaleCode language, params string[] sentences)
    {
        foreach (var known in Languages.Select(other => (LocaleCode[])[language, other]).Append(Languages))
            Assert.Equal(
                sentences.Select(static sentence => Cover(sentence)),
                sentences.Select(sentence =>
                    TestContent.Backend.BadWordsOf(known).Apply(Masked.Replace(sentence, "$1"))
                )
            );
    }

    private static string Cover(string sentence) =>
        Masked.Replace(sentence, static insult => Letter.Replace(insult.Groups[1].Value, "*"));

    [GeneratedRegex(@"\p{L}")]
    private static partial Regex Letter { get; }

    [GeneratedRegex(@"\[(.+)\]")]
    private static partial Regex Masked { get; }
}
