import { PopupType } from "../../../message/enums";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { game } from "../../game";
import { VQActivityPushTbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { isKnown, toldKeys } from "../popup/ledger";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";

/** Among what he has been told: this player wants none. */
const NONE_WANTED = 0;
const VIEWS = [UINameConst.VQActivityPushView, UINameConst.VQActivityXinChunPushView];

/** Tells the player once of each festival that has begun: as he enters the main screen, and each new day. */
export class ActivityPush {
  /** The window that it has opened last. */
  uiName: string | undefined = undefined;
  private _isPushed = false;

  start(): void {
    const told = toldKeys(PopupType.ActivityPush);
    if (this._isPushed || told.includes(NONE_WANTED)) return;
    this._isPushed = this.announce((run) => !told.includes(run));
  }

  startDay(): void {
    this._isPushed = false;
    this.start();
  }

  isOver(run: number): boolean {
    return !this.running().some((one) => one.run === run);
  }

  show(runs: readonly number[]): void {
    const rows = this.running().flatMap(({ run, row }) => (runs.includes(run) ? row : []));
    const view = VIEWS.find(({ uiName }) => uiName === rows.at(0)?.view);
    // Over what he has opened meanwhile it would only disturb him: it is owed until he is back.
    const isOnMain = FGUIManager.ins.topPageName === UINameConst.VQMainView.uiName;
    if (!view || !isOnMain) return void E.ins.event(EventName.POPUP_EXECUTE_COMPLETE);
    E.ins.on(EventName.UI_DESTROYED, this, this.onDestroyed);
    this.uiName = view.uiName;
    FGUIManager.ins.createOrOpenPanel2(view, {
      args: rows.map(({ id }) => id),
      showAni: enumWindowAniType.Scale,
      isAwaited: false,
      openErrorBack: () => this.end(),
    });
  }

  /** Those of the first window; the other's follow when it has closed. */
  private announce(isDue: (run: number) => boolean): boolean {
    const due = this.running().filter(({ run }) => isDue(run));
    for (const { run, row } of due)
      if (row.view === due[0].row.view)
        E.ins.event(EventName.START_POPUP, [PopupType.ActivityPush, run]);
    return due.length > 0;
  }

  private running(): { run: number; row: VQActivityPushTbl }[] {
    return VQActivityPushTbl.getAllCfg()
      .filter(({ openId }) => VQFunctionOpenMgr.ins.isOpen(openId))
      .flatMap((row) => {
        const run = this.runOf(row);
        return run === undefined ? [] : { run, row };
      })
      .sort((a, b) => b.row.priority - a.row.priority);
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
    this.announce((run) => !isKnown(PopupType.ActivityPush, run));
    E.ins.event(EventName.POPUP_EXECUTE_COMPLETE);
  }
}

const pictureOf = (cfgId: number): string | undefined =>
  game.VQActivityManager?.ins.getNodeByCfgId(cfgId)?.config.imagic;
