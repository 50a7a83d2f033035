/** How cracks and their events are pictured, and where an event leads. */
import { eCmdType } from "../../../../message/commands";
import { DifengEventType } from "../../../../message/enums";
import type { EventScene } from "../../../../res/ui/VQDifeng";
import { ask } from "../../../manager/ask";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import {
  enumWindowAniType,
  FGUIManager,
  type FUIBase,
  type UIInfo,
  UINameConst,
} from "../../../manager/FGUI";
import type { VQDifengEventTbl, VQExploreSideEventDixueTbl } from "../../../tbl";
import { reachedLands } from "../../VQBigWorld/rules";
import { crackOf, isFight } from "../rules";
import { VQDifengCtr } from "../VQDifengCtr";

/** What stands there. Whatever else was found is drawn as it looks in the bag. */
const props: Partial<Record<string, string>> = {
  宝箱: "chest3",
  货郎: "cart",
  神像: "soldierStatue",
};

/**
 * A land for which crackOf gives nothing is left out, because flatMap flattens the empty array
 * away.
 */
export function openCracks(): VQExploreSideEventDixueTbl[] {
  return reachedLands(DC.selfVo).flatMap((land) => crackOf(DC.selfVo, land) ?? []);
}

export function eventPicture(event: VQDifengEventTbl): string {
  const { icon } = event;
  // Fights are sorted out first, so props is asked about other events only. There 货郎 gives
  // dynamic/prop/cart.png, while a name missing from props is used as the file name in VQdropIcon.
  if (isFight(event)) return `dynamic/figure/monster/${icon}.png`;
  return props[icon] ? `dynamic/prop/${props[icon]}.png` : `dynamic/icon/VQdropIcon/${icon}.png`;
}

export const depthOf = ({ layer }: VQDifengEventTbl): string => `地下${layer}层`;

/**
 * Fills the fields that the event screens share; a screen that wants other words in m_desc sets
 * them afterwards.
 */
export function showScene(ui: EventScene, event: VQDifengEventTbl): void {
  ui.m_icon.icon = eventPicture(event);
  ui.m_deep.title = depthOf(event);
  ui.m_name.text = event.name;
  ui.m_desc.text = event.desc;
}

export function openEventScreen(screen: UIInfo, event: VQDifengEventTbl): void {
  FGUIManager.ins.createOrOpenPanel2(screen, { args: event, showAni: enumWindowAniType.Scale });
}

export function openEvent(event: VQDifengEventTbl): void {
  const isOpen = !VQDifengCtr.ins.isCompleted(event.id);
  // Holds for an open market only, so completed markets and completed fights both end up in
  // VQDiFengEventView, which can show a reward as claimed.
  const isMarket = isOpen && event.type === DifengEventType.GhostMarket;
  const { VQDiFengFightView, VQDiFengGhostMarketView, VQDiFengEventView } = UINameConst;
  if (isOpen && isFight(event)) openEventScreen(VQDiFengFightView, event);
  else openEventScreen(isMarket ? VQDiFengGhostMarketView : VQDiFengEventView, event);
}

/** Answers an event, and closes the screen on which that was done; also when the reply is lost with the line. */
export function answerAndClose(view: FUIBase, event: VQDifengEventTbl, option = 0): void {
  // Listens before asking, so the reply cannot come too early. The signal also reports other
  // events, hence the look at this one's completion.
  E.ins.on(EventName.VQ_DIFENG_DATA_CHANGE, view, () => {
    if (VQDifengCtr.ins.isCompleted(event.id)) view.close();
  });
  // The option travels as the second value, 0 if the caller names none.
  ask(view, eCmdType.waEvent, { value: [event.id, option], alone: true }, () => view.close());
}
