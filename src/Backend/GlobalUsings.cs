global using Brisko.Core.Util;
global using Lexaloo.Common.Identifiers;
global using Lexaloo.Common.Text;
