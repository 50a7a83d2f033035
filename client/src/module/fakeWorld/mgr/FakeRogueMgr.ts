import type { PointLike } from "../../../../../engine";
import { type RogueUserData, VQ_RogueEnd_Msg } from "../../../../message/vq/VQRogueMsg";
import { game } from "../../../game";
import { DC, GSMIns } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FGUIManager, UINameConst } from "../../../manager/FGUI";
import { single } from "../../../single";
import { VQRogueChapterTbl } from "../../../tbl";
import { wayBack } from "../../jump/wayBack";
import { LevelMgr } from "../../VQLevel/LevelMgr";
import { objects, tricks, world } from "../scope";
import { buildChapter } from "./buildChapter";
import { HolyBattle } from "./FakeHolyBattleMgr";
import { FakeJoyStickMgr, ROGUE_POS } from "./FakeJoyStickMgr";
import { FakeRogueObjStatMgr } from "./FakeRogueObjStatMgr";
import { placeHeroes } from "./placeHeroes";
import { FakeRogueHeroMoveMgr } from "./rogue/FakeRogueHeroMoveMgr";
import { FakeRogueTrapMgr } from "./rogue/FakeRogueTrapMgr";
import { endIfFallen, showHeroHp, tellAgain } from "./rogue/meetings";

/** A floor of the labyrinth: all its rooms at once, through which the player steers the hero. */
export class FakeRogueMgr {
  static get ins(): FakeRogueMgr {
    return single(FakeRogueMgr);
  }

  readonly heroMoveMgr = FakeRogueHeroMoveMgr.ins;
  private readonly _trapMgr = FakeRogueTrapMgr.ins;
  private _mapArea: number[][] = [];
  /** To the page on which its door has stood. */
  private leadBack: ReturnType<typeof wayBack> = (open) => open();

  constructor() {
    GSMIns.onRecord(VQ_RogueEnd_Msg, this, this.onRunEnd);
    E.ins.on(EventName.INIT_SELFSETOVER, this, this.catchUp);
  }

  /** The outline of each room, for the tiny map. */
  get mapArea(): number[][] {
    return this._mapArea;
  }

  /** At the door, before the scene takes the player off his page. */
  noteWayBack(): void {
    this.leadBack = wayBack();
  }

  /** Back to the door. `then` shows what lies over it. */
  goOut(then?: () => void): void {
    tricks().enterNormal();
    this.leadBack(() => {
      FGUIManager.ins.leadBack(UINameConst.VQRogueLabyrinthView);
      then?.();
    });
  }

  /** Builds a floor behind the cover, with the hero where he has left it. */
  async play({ curRogueChapterId: floor, rogueRoom }: RogueUserData): Promise<void> {
    this.heroMoveMgr.clearAllHeroMoveEvt();
    if (!FakeRogueObjStatMgr.ins.enterFloor(floor)) DC.deleteCustomData(...ROGUE_POS);
    const soundId = VQRogueChapterTbl.getCfg(floor)?.soundId ?? 0;
    await buildChapter({ roomPool: rogueRoom.map(({ roomId }) => roomId), soundId });
    const { x, y } = DC.getCustomData<PointLike>(...ROGUE_POS) ?? objects().getHeroInitPos();
    placeHeroes(x, y);
    this.initMapArea();
    world().setWorldLoaded();
    this.heroMoveMgr.initSomeHeroMoveEvt();
    showHeroHp();
    endIfFallen();
  }

  /** The run has changed on the same floor. */
  refresh(_data: RogueUserData): void {
    HolyBattle.getRogueMainView()?.refreshObjs?.();
  }

  /** Another mode or a new run begins. */
  leave(): void {
    FakeJoyStickMgr.sendPosToServer();
    this.heroMoveMgr.clearAllHeroMoveEvt();
    FGUIManager.ins.closePanel(UINameConst.VQRogueBattleView.uiName);
  }

  initMapArea(): void {
    this._mapArea = world().vqMapMgr.getWholeMapArea();
  }

  update(dt: number): void {
    this._trapMgr.update(dt);
  }

  clear(): void {
    this._trapMgr.clear();
    this._mapArea.length = 0;
  }

  /** The word of his deeds, or of his fall, may have been lost with the line, and so may the answer. */
  private catchUp(): void {
    const { isEnd } = DC.selfVo.vq_rogueData;
    if (!isEnd) tellAgain();
    if (!tricks().isInRogue()) return;
    const isWin = Number(FakeRogueObjStatMgr.ins.heroPower.hp > 0);
    if (isEnd) this.onRunEnd(VQ_RogueEnd_Msg.with({ isWin }));
    else if (FakeRogueObjStatMgr.ins.hasEntered) endIfFallen();
  }

  private onRunEnd({ isWin }: VQ_RogueEnd_Msg): void {
    LevelMgr.inst.isRogueWin = isWin === 1;
    if (!tricks().isInRogue()) return;
    this.goOut(() => LevelMgr.inst.onRogueEndReward(DC.selfVo.vq_rogueData.rewardsRecord));
  }
}

declare module "../../../game" {
  interface Game {
    FakeRogueMgr: typeof FakeRogueMgr;
  }
}
game.FakeRogueMgr = FakeRogueMgr;
