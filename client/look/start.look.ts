import { DC } from "../src/manager/DataCenter";
import { changePlayer, inGame, until } from "./scene";

export const startSeasoned = inGame();

export const startNew = inGame(undefined, { player: "new" });

/** The server raises the player while he looks on. */
export const startRaised = inGame(async () => {
  await changePlayer({ shipGrade: 33, stock: { GOLD: 99_999 } });
  await until(() => DC.getItemCostNum("GOLD") === 99_999);
});
