namespace Lexaloo.Events;

public enum WordSearchRating
{
    NoResponse = 0,
    ThumbsUp = 1,
    ThumbsDown = 2,
}
