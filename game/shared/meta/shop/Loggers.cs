/*
 * Declares loggers that differ only in the type they log under.
 */
namespace ApplicationSystems.DataModels;

public class LoggerShop : Logger<LoggerShop>;

public class LoggerPayment : Logger<LoggerPayment>;

public class LoggerBox : Logger<LoggerBox>;

public class LoggerDropCalculator : Logger<LoggerDropCalculator>;
