/** The page's half of `npm run bench -- webkit`: where a new player's finger goes. It changes nothing. */
import { placeOf, placeOfText, stage, textsOnScreen, uiRoot } from "../../../engine";
import { FGUIManager, UINameConst } from "../../src/manager/FGUI";

type Place = [x: number, y: number];

export interface Sight {
  /** A text of the pattern that can be tapped. */
  wanted?: Place;
  /** What the guide points at, or the story or the gain that wants a tap. */
  next?: Place;
}

const BLANK_CLOSES = "点击空白处关闭";
const LOADING_PAGE = "zvgame-loading-page-lay";

export function look(pattern: string): Sight {
  if (uiRoot.blocked || document.getElementById(LOADING_PAGE)) return {};
  const pointedAt = FGUIManager.ins.getActivePanel(UINameConst.VQGuideView.uiName)?.option.target;
  const story = FGUIManager.ins.getActivePanel(UINameConst.VQDialogView.uiName);
  const target = pointedAt ?? story?.ui.m_mask;
  const blank = textsOnScreen().includes(BLANK_CLOSES)
    ? { x: stage.width / 2, y: stage.height * 0.9 }
    : undefined;
  return {
    wanted: onPage(placeOfText(new RegExp(`^(${pattern})$`))),
    next: onPage(target ? placeOf(target) : blank),
  };
}

export const texts = (): string => textsOnScreen().join(" | ");

function onPage(place?: { x: number; y: number }): Place | undefined {
  const left = stage.canvas?.offsetLeft ?? 0;
  return place && [place.x * stage.screenScale + left, place.y * stage.screenScale];
}
