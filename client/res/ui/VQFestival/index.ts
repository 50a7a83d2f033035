export * from "./dayTasks";
export * from "./festival";
export * from "./hubs";
