import { CustomIndexEm, CustomKey, PopupType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { game } from "../../game";
import { VQActivityPushTbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";

/** In the list of what was pushed: this player wants none. */
const NONE_WANTED = 0;
const VIEWS = [UINameConst.VQActivityPushView, UINameConst.VQActivityXinChunPushView];

/** Tells the player once of each festival that has begun: as he enters the main screen, and each new day. */
export class ActivityPush {
  /** The window that it has opened last. */
  uiName: string | undefined = undefined;
  private _isPushed = false;

  start(): void {
    if (this._isPushed || this.dueRows().length === 0) return;
    this._isPushed = true;
    E.ins.event(EventName.START_POPUP, [PopupType.ActivityPush, null]);
  }

  startDay(): void {
    this._isPushed = false;
    this.start();
  }

  /** The rows of the first window that is due; the other's follow when it has closed. */
  show(): void {
    const rows = this.dueRows();
    const view = VIEWS.find(({ uiName }) => uiName === rows.at(0)?.view);
    if (!view) return void E.ins.event(EventName.POPUP_EXECUTE_COMPLETE);
    const shown = rows.filter((row) => row.view === view.uiName);
    const runs = shown.flatMap((row) => this.runOf(row) ?? []);
    DC.setCustomData(CustomIndexEm.Tessel, CustomKey.activityPushes, [...this.pushed, ...runs]);
    E.ins.on(EventName.UI_DESTROYED, this, this.onDestroyed);
    this.uiName = view.uiName;
    FGUIManager.ins.createOrOpenPanel2(view, {
      args: shown.map(({ id }) => id),
      showAni: enumWindowAniType.Scale,
      isAwaited: false,
      openErrorBack: () => this.end(),
    });
  }

  private get pushed(): number[] {
    return DC.getCustomData<number[]>(CustomIndexEm.Tessel, CustomKey.activityPushes) ?? [];
  }

  private dueRows(): VQActivityPushTbl[] {
    const { pushed } = this;
    if (pushed.includes(NONE_WANTED)) return [];
    return VQActivityPushTbl.getAllCfg()
      .filter((row) => {
        const run = this.runOf(row);
        const isOpen = VQFunctionOpenMgr.ins.isOpen(row.openId);
        return isOpen && run !== undefined && !pushed.includes(run);
      })
      .sort((a, b) => b.priority - a.priority);
  }

  /** The running activity with the row's picture. */
  private runOf({ bg }: VQActivityPushTbl): number | undefined {
    const all = game.VQActivityManager?.ins.userActivityData.listArr ?? [];
    const now = ServerTime.serverTime;
    return all.find(({ cfgId, sT, rT }) => pictureOf(cfgId) === bg && sT <= now && now < rT)?.id;
  }

  private onDestroyed(uiName: string): void {
    if (VIEWS.some((view) => view.uiName === uiName)) this.end();
  }

  private end(): void {
    E.ins.off(EventName.UI_DESTROYED, this, this.onDestroyed);
    if (this.dueRows().length > 0)
      E.ins.event(EventName.START_POPUP, [PopupType.ActivityPush, null]);
    E.ins.event(EventName.POPUP_EXECUTE_COMPLETE);
  }
}

const pictureOf = (cfgId: number): string | undefined =>
  game.VQActivityManager?.ins.getNodeByCfgId(cfgId)?.config.imagic;
