/** Mistakes between features that must not compile. Nothing runs this: `npm run check` reads it. */
import { eCmdType } from "../../message/commands";
import { ItemDecomposeMSG } from "../../message/game/BagMsg";
import { ItemGS2C } from "../../message/game/ItemGS2C";
import { ask } from "./ask";
import { GSMIns } from "./DataCenter";
import { E } from "./E";
import { EventName } from "./EventName";
import { FGUIManager, UINameConst } from "./FGUI";

export function mistakes(owner: object): void {
  // @ts-expect-error a wrong payload
  E.ins.event(EventName.UI_OPENED, 1);
  // @ts-expect-error a missing payload
  E.ins.event(EventName.UI_OPENED);
  // @ts-expect-error a payload for an event that has no line
  E.ins.event(EventName.UPDATE_BAG, true);
  // @ts-expect-error a misspelt event
  E.ins.event("UPDATE_BAGG");
  // @ts-expect-error a list that would be spread
  E.ins.event(EventName.VQ_DECOMPOSE_EQUIP, []);
  // @ts-expect-error a listener for another payload
  E.ins.on(EventName.UI_OPENED, owner, (id: number) => id);
  // @ts-expect-error a listener for another record
  GSMIns.onRecord(ItemGS2C, owner, (used: ItemDecomposeMSG) => used);
  // @ts-expect-error a misspelt field
  ItemDecomposeMSG.with({ itemsArr: [] });
  // @ts-expect-error a slot that a refusal lacks
  GSMIns.onReply(eCmdType.getTombData, owner, ({ value2 }) => value2[1] + 1);
  // @ts-expect-error a request without its numbers
  ask(owner, eCmdType.petTowerReward, {});
  // @ts-expect-error wrong arguments for a view
  FGUIManager.ins.createOrOpenPanel2(UINameConst.TipsSelectView, { args: 1 });
  // @ts-expect-error missing arguments
  FGUIManager.ins.createOrOpenPanel2(UINameConst.TipsSelectView);
  // @ts-expect-error the same with the options in order
  FGUIManager.ins.createOrOpenPanel(UINameConst.TipsSelectView);
}
