namespace Game;

/// <summary>The places of the campaign and of the other modes. Never change the number of a place, because saved games contain it.</summary>
public enum WorldType
{
    UNDEFINED = -1,
    CITY = 0,
    FOREST = 1,
    CASINO = 2,
    DIGSITE = 3,
    OFFICE = 4,
    NEONCITY = 5,
    ECOOFFICE = 6,
    TRAINSTATION = 7,
    GUNRANGE = 8,
    ASIANFOREST = 9,
    LABORATORY = 10,
    JUNGLE = 11,
    PORT = 12,
    FACTORY = 13,
    GYM = 14,
    AIRPORT = 15,
}
