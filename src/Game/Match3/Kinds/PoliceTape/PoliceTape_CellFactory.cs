namespace Lumavale.Match3;

public class PoliceTape_CellFactory : Lock_CellFactory;
