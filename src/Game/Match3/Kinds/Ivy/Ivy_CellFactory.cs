namespace Lumavale.Match3;

public class Ivy_CellFactory : Lock_CellFactory;
