import { eTeamtype, FightEndCode } from "../../../message/enums";
import { VQ_MainLevelExtrareward_Msg } from "../../../message/game/PlayerLevelMsg";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager } from "../../manager/FGUI/FGUIManager";
import { PageMainCtrl } from "../../manager/FGUI/PageMainCtrl";
import { UINameConst } from "../../manager/FGUI/UINameConst";
import { single } from "../../single";
import { FromEm } from "../VQFight/FightEnum";
import { VQFightMgr } from "../VQFight/VQFightMgr";
import { VQLevelLayerCtr } from "./VQLevelLayerCtr";

export enum LevelPage {
  Tower = 0,
  MainLevel = 1,
}

type PageArgs = Record<number, [landId: number] | undefined>;

/** The window of the level screens. It gives way to each fight, and comes back after it. */
export class VQLevelMainCtr extends PageMainCtrl {
  static get ins(): VQLevelMainCtr {
    return single(VQLevelMainCtr);
  }

  protected override readonly _argsDic: PageArgs = {};

  constructor() {
    super();
    this.uiInfo = UINameConst.VQLevelMainView;
    this.registerCtrl(LevelPage.Tower, UINameConst.VQLevelNewView);
    this.registerCtrl(LevelPage.MainLevel, UINameConst.VQLevelView);
    GSMIns.onRecord(VQ_MainLevelExtrareward_Msg, this, this.onExtraReward);
    E.ins
      .on(EventName.OPEN_OR_CLOSE_LEVEL_VIEW, this, this.onOpenOrClose)
      .on(EventName.VQ_FIGHT_OVER, this, this.onFightOver);
  }

  /** The tower's page keeps the land that it has shown last. */
  override get argsDic(): PageArgs {
    return this._argsDic;
  }

  /** Before it has shown one: the land that is being climbed. */
  get towerLand(): number {
    return this._argsDic[LevelPage.Tower]?.[0] ?? VQLevelLayerCtr.ins.getCurInfo()?.mapid ?? 1;
  }

  private onOpenOrClose(opens: boolean, page: number = LevelPage.Tower, landId?: number): void {
    if (landId) this._argsDic[LevelPage.Tower] = [landId];
    if (opens) FGUIManager.ins.createOrOpenPanel2(UINameConst.VQLevelMainView, { args: page });
    else this.openOrCloseMainView(false);
  }

  private onExtraReward({ mainLevelId }: VQ_MainLevelExtrareward_Msg): void {
    const claimed = DC.selfVo.playerData.mainLevelExtrareward;
    if (!claimed.includes(mainLevelId)) claimed.push(mainLevelId);
    E.ins.event(EventName.VQ_MAIN_LEVEL_UPDATE);
  }

  /**
   * After a layer that is won, the settlement leads on. A defeat leaves that to the auto challenge here, and
   * so does a cut line. Whoever has left the fight himself is not thrown into the next.
   */
  private onFightOver(type: eTeamtype, endCode: FightEndCode, isWin: boolean): void {
    const { from } = VQFightMgr.ins;
    const isLevel = type === eTeamtype.mainLevel && from === FromEm.MainLevel;
    if (!isLevel && (type !== eTeamtype.mainTower || from !== FromEm.MainTower)) return;
    VQFightMgr.ins.from = FromEm.None;
    const wasLeft = endCode === FightEndCode.Cancel && !GSMIns.isCatchingUp;
    if (!isWin) VQFightMgr.startAuto = VQFightMgr.levelAuto && !wasLeft;
    if (isLevel || !isWin)
      this.onOpenOrClose(true, isLevel ? LevelPage.MainLevel : LevelPage.Tower);
  }
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.OPEN_OR_CLOSE_LEVEL_VIEW]: [opens: boolean, page?: number, landId?: number];
  }
}
