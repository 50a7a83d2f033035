export * from "./gifts";
export * from "./help";
export * from "./mastery";
export * from "./tasks";
