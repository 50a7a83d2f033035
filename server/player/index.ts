export { createRole, standAt } from "./beginner";
export { customDataOf, setCustomData } from "./customData";
export { deltaOf, newEquip, newPet, type Rewards } from "./finds";
export { book, buy, grant, pay, times } from "./inventory";
export { refreshPower } from "./power";
export { makeSeasoned } from "./seasoned";
export { sync } from "./sync";
export { count, giveMainTask, giveTitleTasks, refreshTasks } from "./tasks";
export * from "./functions";
