export { createRole, standAt } from "./beginner";
export { customDataOf, setCustomData } from "./customData";
export { deltaOf, newEquip, newPet, type Rewards } from "./finds";
export { book, buy, countSpent, deposit, grant, growthOf, pay, times, turnInto } from "./inventory";
export { onPower, refreshPower } from "./power";
export { makeSeasoned } from "./seasoned";
export { shelveArtifacts } from "./shelf";
export { sync } from "./sync";
export {
  count,
  doneAfter,
  giveMainTask,
  giveTitleTasks,
  refreshTasks,
  requireClaimable,
  standingOf,
} from "./tasks";
export { redoneOf, takeBack } from "./undone";
export * from "./functions";
export { bondsOf, petsToSend, petToSend, renewedPet, standInLine } from "./pets";
export { drawByPairs, drawByWeights, drawLoot, drawOffer, drawRow } from "./draws";
