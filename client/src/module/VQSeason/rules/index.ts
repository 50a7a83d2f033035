/** What client and server both judge a season by. */
export * from "./calendar";
export * from "./extras";
export * from "./goals";
export * from "./scoreRules";
export * from "./pass";
