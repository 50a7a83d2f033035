import { MainBottomBtnEm } from "../../../message/enums";
import { game } from "../../game";
import { E, type PayloadOf } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { type UIInfo, views } from "../../manager/FGUI/UIInfo";
import { VQGamePanelTbl } from "../../tbl";

/** Views that the tables name and the table of views does not: each opens as a plain window. */
const unlisted = new Map<string, UIInfo>();

/** Takes the player to a function by its row of `VQGamePanel`. */
export class JumpView {
  /** A function that is still closed shows its hint instead. */
  static jump(id: number, _flag = true): void {
    const row = VQGamePanelTbl.getCfg(id);
    if (!row) return console.warn(`VQGamePanel has no row ${id}`);
    if (game.VQFunctionOpenMgr?.ins.isOpen(row.funid, true) === false) return;
    const [name, args] = row.data;
    const open = () => JumpView.openNamed(String(name), args);
    const page = MainBottomBtnEm[row.mainv as keyof typeof MainBottomBtnEm];
    const hasBar = FGUIManager.ins.getActivePanel(UINameConst.VQMainBottomView.uiName);
    if (page === undefined || !hasBar) open();
    else E.ins.event(EventName.VQ_CHANGE_MAIN_VIEW_INDEX, [page, open]);
  }

  /** The view to which a row leads, or that has the name; for whoever prepares it. */
  static viewOf(target: number | string): UIInfo | null {
    const name = typeof target === "string" ? target : VQGamePanelTbl.getCfg(target)?.data[0];
    return name === undefined ? null : UINameConst.getUIInfoByKey(String(name));
  }

  static openNamed(name: string, args?: unknown): void {
    if (name === UINameConst.VQMainView.uiName) return;
    // The page of an activity needs that activity.
    if (game.VQActivityManager?.ins.openNamed(name)) return;
    FGUIManager.ins.createOrOpenPanel2(viewNamed(name), { args, showAni: enumWindowAniType.Scale });
  }

  /** @standIn For a feature that opens on an event: while nobody hears it, its view opens by name. */
  static openByEvent<N extends EventName>(event: N, payload: PayloadOf<N>, name: string): void {
    const isHeard = E.ins.hasListener(event);
    E.untyped.event(event, payload);
    if (!isHeard) JumpView.openNamed(name);
  }
}

function viewNamed(name: string): UIInfo {
  const listed = UINameConst.getUIInfoByKey(name);
  if (listed) return listed;
  const uiInfo = unlisted.get(name) ?? views({ [name]: {} })[name];
  unlisted.set(name, uiInfo);
  return uiInfo;
}

declare module "../../game" {
  interface Game {
    JumpView: typeof JumpView;
  }
}
game.JumpView = JumpView;
