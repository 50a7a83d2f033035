import { game } from "../../game";
import { Latecomers } from "../../Latecomers";
import { FGUIManager } from "./FGUIManager";
import { NOT_OPENED } from "./loadFailure";

/**
 * For a tap that only a late manager answers, as on an entrance that raises an event: at once, or when that one
 * is there. Until then the player sees that something is coming, and a tap that leads elsewhere calls it off.
 */
export function onceManaged(answer: () => unknown): void {
  if (Latecomers.ins.areThere) return void answer();
  const manager = FGUIManager.ins;
  manager.leaveLoading();
  const { leftAtFrame } = manager;
  manager.awaitLoad(Latecomers.ins.come()).then(
    () => manager.leftAtFrame === leftAtFrame && answer(),
    () => game.FloatEffect?.upItems(NOT_OPENED),
  );
}
