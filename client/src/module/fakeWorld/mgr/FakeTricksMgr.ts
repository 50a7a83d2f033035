import { faults, Handler, insist, timer } from "../../../../../engine";
import { CustomIndexEm, CustomKey, MainBottomBtnEm } from "../../../../message/enums";
import type { SharedUserData } from "../../../../message/game/OtherDataGS2C";
import { type RogueUserData, VQ_RogueEnter_Msg } from "../../../../message/vq/VQRogueMsg";
import { game } from "../../../game";
import { Latecomers } from "../../../Latecomers";
import { DC } from "../../../manager/DataCenter";
import { enumBlackboard } from "../../../manager/DataCenter/enumBlackboard";
import { sendOnce } from "../../../manager/ask";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../../manager/FGUI";
import { giveUpInSilence } from "../../../manager/FGUI/giveUpInSilence";
import { SoundUtils } from "../../../manager/SoundUtils";
import { single } from "../../../single";
import { type VQExploreChapterTbl, VQExploreRoomGroupTbl, VQExploreRoomTbl } from "../../../tbl";
import { VQServerCombatMgr } from "../../combat/server-combat";
import { FloatEffect } from "../../floatText/FloatEffect";
import { JumpView } from "../../jump/JumpView";
import { VQAutoExploreMgr } from "../../VQAutoExplore/VQAutoExploreMgr";
import { VQGuildSLGDataMgr } from "../../VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { isAtSquare } from "../../VQLevel/LevelMgr";
import { LevelMgr } from "../../VQLevel/LevelMgr";
import { FakeTricksTypeEm, type MainViewWish } from "../FakeWorldDefines";
import { MapLoadError } from "../map/VQMapMgr";
import { objects, world } from "../scope";
import { Abandoned, unawaited } from "../script/Waits";
import { abandonable } from "./abandonable";
import { buildChapter } from "./buildChapter";
import { FakeGuildChapterMgr, type GuildChapterData } from "./FakeGuildChapterMgr";
import { FakeRogueMgr } from "./FakeRogueMgr";
import { FakeRogueObjStatMgr } from "./FakeRogueObjStatMgr";
import { FakeWorldMgr } from "./FakeWorldMgr";
import { FakeWorldObjectInitDataMgr } from "./FakeWorldObjectInitDataMgr";
import { HeroRest } from "./HeroRest";
import { FakePlayBigWorldMgr } from "./tricks/FakePlayBigWorldMgr";
import { FakePlayImmortalModeMgr } from "./tricks/FakePlayImmortalModeMgr";
import { FakePlayNormalMgr } from "./tricks/FakePlayNormalMgr";
import { FakePlaySquareMgr } from "./tricks/FakePlaySquareMgr";
import { FakePlayTeamMgr } from "./tricks/FakePlayTeamMgr";

const { None, HangChook, Rich, Square, GuildTinyWorld, GuildChapter } = FakeTricksTypeEm;
const { BigWorldTinyMap, BigWorldBoom } = FakeTricksTypeEm;

/** A map that stayed away is asked for again after this; each time after twice as long, up to the limit. */
const RETRY_MS = { first: 3000, most: 30_000 };

/** The scenes' scripts, which come when the player first goes there. */
const diceBoard = () =>
  insist(() => import("./tricks/FakePlayRichMgr")).then((m) => m.FakePlayRichMgr.ins);
const guildMap = () =>
  Promise.all([insist(() => import("./tricks/FakePlaySLGMgr")), Latecomers.ins.come()]).then(
    ([{ FakePlaySLGMgr }]) => FakePlaySLGMgr.ins,
  );

/** For the game's quiet moments: the guild's map is a tap away. */
export const prefetchGuildMap = guildMap;

/** Builds a mode's scene, and ends with the world loaded. */
type Build = () => Promise<void>;

/** Switches between the play modes of the one scene. A newer switch abandons what an older one waits for. */
export class FakeTricksMgr {
  static get ins(): FakeTricksMgr {
    return single(FakeTricksMgr);
  }

  /** Whoever loads something for the current switch puts in here what calls that off. */
  readonly refreshWait: (() => void)[] = [];

  /** The labyrinth has no type of its own: it is `None` with `_lastRogueData`. */
  private _trickType = None;
  private _firstEnterGame = true;
  private _lastRogueData: RogueUserData | undefined = undefined;
  /** The player has asked for the labyrinth, and not for another mode since. */
  private wantsRogue = false;
  /** Its answer is on its way, and the rest of the game within reach. */
  private awaitsRogue = false;
  private isTeamPlay = false;
  /** The page of the bottom bar. */
  private page = MainBottomBtnEm.TanBao;
  /** Counts the switches, so that each knows whether it is still the last. */
  private switches = 0;
  private readonly rest = new HeroRest();
  /** The owner of the wait for the guild's map: a retry ends all other timers. */
  private readonly guildWait = {};

  constructor() {
    void FakeWorldMgr.ins;
    void FakePlayImmortalModeMgr.ins;
    E.ins
      .on(EventName.ExporeChapterDataMsg, this, this.onRogueDataChange)
      .on(
        EventName.VQ_MAIN_BOTTOM_SELECT_FUNCTION_STATE_CHANGED,
        this,
        (page) => (this.page = page),
      );
  }

  get trickType(): FakeTricksTypeEm {
    return this._trickType;
  }
  set trickType(type: FakeTricksTypeEm) {
    const wasElsewhere = this.isElsewhere;
    if (isBigWorld(type)) {
      DC.setCommonState(enumBlackboard.FightReadyState, true, "fight");
      VQAutoExploreMgr.ins.hideAutoBtn();
    } else if (isBigWorld(this._trickType)) {
      DC.setCommonState(enumBlackboard.FightReadyState, false, "fight");
      VQAutoExploreMgr.ins.showAutoBtn();
    }
    // What he wanted in the guild's world, and has not got by now, is not to happen at some later visit.
    const leavesGuild = this.checkType(GuildTinyWorld) && type !== GuildTinyWorld;
    this._trickType = type;
    if (leavesGuild) E.ins.event(EventName.VQ_GUILD_WORLD_GIVEN_UP);
    if (wasElsewhere || this.isElsewhere) this.setBigWorldMiniMapVis(!this.isElsewhere);
  }

  checkType(type: FakeTricksTypeEm): boolean {
    return this._trickType === type;
  }

  /** The hero is in no chapter but in a dungeon of the big world or of a team, or in a boss's room. */
  get isElsewhere(): boolean {
    return isBigWorld(this._trickType) || this.checkType(GuildChapter);
  }

  isInTeam(): boolean {
    return this.isTeamPlay;
  }

  isInRogue(): boolean {
    return this._lastRogueData !== undefined;
  }

  /** Past its chapter's last point the exploration goes on in the square. */
  enterNormal(): void {
    this.open(HangChook);
    if (isAtSquare()) return this.enterSquare();
    this.resetMainViewSomeState();
    void this.run(() => FakePlayNormalMgr.ins.play());
  }

  enterRich(chapterData: GuildChapterData): void {
    this.open(Rich);
    this.onRichDataChange(chapterData);
  }

  enterSquare(): void {
    this.takeOver(Square);
    this.resetMainViewSomeState();
    void this.run(() => FakePlaySquareMgr.ins.play());
  }

  enterGuildTinyWorld(): void {
    this.checkSkipMainBossBattle();
    this.takeOver(GuildTinyWorld);
    // Whoever sees no guild map by then goes back to his chapter.
    giveUpInSilence(this.guildWait, () => {
      timer.clearAll(this.guildWait);
      this.giveUpGuildWorld();
    });
    const guild = VQGuildSLGDataMgr.ins;
    if (guild.isHasGuildData) this.onGuildTinyWorldDataChange();
    else {
      E.ins.on(EventName.VQ_SLG_GET_SLGINFO_SUCCESS, this, this.onGuildTinyWorldDataChange);
      guild.sendSLGInfoRequire();
      // Whoever has just joined waits for all of it: his chapter is not to stand behind the guild's page.
      unawaited(this.showLoadingView());
    }
    game.VQGuildGVGMgr?.ins.sendGVGInfo();
  }

  enterBigWorldTinyMap(evtId: number): void {
    this.openBigWorld(BigWorldTinyMap);
    void this.run(() => FakePlayBigWorldMgr.ins.playSideLine(evtId));
  }

  enterBigWorldTinyMapBoom(chapterData: GuildChapterData): void {
    this.openBigWorld(BigWorldBoom);
    void this.run(() => FakePlayBigWorldMgr.ins.playBoom(chapterData));
  }

  enterWithOtherUserDatas(
    chapterData: GuildChapterData,
    otherDatas: readonly SharedUserData[],
    userData?: SharedUserData,
  ): void {
    this.open(GuildChapter);
    this.resetMainViewSomeState();
    this.onGuildChapterDataChange(chapterData, otherDatas, userData);
  }

  enterTeamByTeamInfos(chapterData: GuildChapterData, otherDatas: readonly SharedUserData[]): void {
    this.open(GuildChapter);
    this.resetMainViewSomeState();
    this.onTeamBattleChange(chapterData, otherDatas);
  }

  /** A new run is built when the server's data of it has come. */
  enterRogue(id: number): void {
    this.closeGuildWorldView();
    this.checkSkipMainBossBattle();
    const { isEnd, canFightCount } = DC.selfVo.vq_rogueData;
    if (isEnd && canFightCount <= 0) return FloatEffect.upItems("今天打完了");
    void FGUIManager.ins.preload(UINameConst.VQRogueBattleView);
    this.wantsRogue = true;
    this.awaitsRogue = false;
    this._lastRogueData = undefined;
    if (!isEnd) return this.onEnterRogueChapter();
    this.clearSomeRogueData();
    DC.deleteCustomData(CustomIndexEm.VQRoguePos, CustomKey.VQRoguePos);
    FakeRogueObjStatMgr.ins.forgetRun();
    this.awaitsRogue = true;
    sendOnce(VQ_RogueEnter_Msg.with({ chapterId: id }));
  }

  onRogueDataChange(): void {
    const data = DC.selfVo.vq_rogueData.copyOne();
    if (!this.wantsRogue || data.isEnd) return;
    if (this.awaitsRogue) {
      // What he has opened meanwhile would lie under the run's screen.
      this.awaitsRogue = this.wantsRogue = false;
      return JumpView.enterScene(() => this.enterRogue(data.curRogueChapterId));
    }
    const rebuilds = this._lastRogueData?.curRogueChapterId !== data.curRogueChapterId;
    this._lastRogueData = data;
    this.onRogueDataChangeRefreshMap(data, rebuilds);
  }

  onGuildChapterDataChange(
    chapterData: GuildChapterData,
    otherDatas: readonly SharedUserData[],
    userData?: SharedUserData,
  ): void {
    this.trickType = GuildChapter;
    FakeGuildChapterMgr.beginGuildChapter(chapterData, userData, otherDatas, []);
    void this.run(() => this.onEnterGuildChapter(chapterData, otherDatas));
  }

  onTeamBattleChange(chapterData: GuildChapterData, teamInfo: readonly SharedUserData[]): void {
    this.trickType = GuildChapter;
    this.isTeamPlay = true;
    void this.run(() => this.onEnterTeamFight(chapterData, teamInfo), "team dungeon");
  }

  onRichDataChange(chapterData: GuildChapterData): void {
    void this.run(async () => (await this.inTime(diceBoard())).play(chapterData), "dice board");
  }

  onGuildTinyWorldDataChange(): void {
    E.ins.off(EventName.VQ_SLG_GET_SLGINFO_SUCCESS, this, this.onGuildTinyWorldDataChange);
    // The data may come when the player has long gone elsewhere.
    if (!this.checkType(GuildTinyWorld)) return;
    game.FakePlaySLGMgr?.ins.clear();
    void this.run(async () => (await this.inTime(guildMap())).play(), "guild's world");
  }

  nextStep(): void {
    if (this.checkType(HangChook)) FakePlayNormalMgr.ins.nextStep();
    else if (this.checkType(Square)) FakePlaySquareMgr.ins.nextStep();
    else if (isBigWorld(this._trickType)) FakePlayBigWorldMgr.ins.nextStep();
  }

  onNormalChapterDataChange(): void {
    if (this.checkType(HangChook)) FakePlayNormalMgr.ins.onDataChange();
    else if (this.checkType(Square)) FakePlaySquareMgr.ins.onDataChange();
  }

  clearNormalData(): void {
    if (!this.checkType(HangChook)) return;
    this.clearRefreshWait();
    FakePlayNormalMgr.ins.clear();
  }

  update(dt: number): void {
    if (this.checkType(HangChook) || this.checkType(Square)) this.rest.update(dt);
  }

  /** The first picture of a chapter shows the hero's face. */
  onWorldLoaded(): void {
    if (this.checkType(HangChook) || this.checkType(Square)) this.rest.begin();
  }

  /** Brings back what a room's script may have hidden or narrowed. */
  resetMainViewSomeState(): void {
    E.ins.event(EventName.VQ_MAIN_VIEW_ASKED, { aperture: 1, findBig: 0 });
    LevelMgr.setAndCheckTanBtnState();
  }

  /** On another page of the bottom bar the chapter's music only waits. */
  setMusic(soundId: number): void {
    const { None: none, TanBao } = MainBottomBtnEm;
    SoundUtils.ins.setChapterBgm(soundId, this.page === TanBao || this.page === none);
  }

  setBigWorldMiniMapVis(vis: boolean): void {
    console.log("****** setBigWorldMiniMapVis ******", vis);
    E.ins.event(EventName.VQ_MAIN_VIEW_ASKED, { hasMiniMap: vis });
  }

  addOneRoomByExploreRoomId(id: number): void {
    const row = VQExploreRoomTbl.getCfg(id);
    if (!row) return console.error(`There is no exploration room ${id}`);
    FakeWorldObjectInitDataMgr.addOneRoomInitData(world().nextRoomIndex(), row);
    world().addOneRoomByRoomId(row.roomId);
  }

  /** Scene rooms, each once: those of the line, then the treasure rooms. */
  getAllRoomIdByChapterCFG(chapterCFG: VQExploreChapterTbl): number[] {
    const treasures = (chapterCFG.treasuresRoom ?? []).map(([, group]) => group);
    const ids = [...chapterCFG.randomExploreRoomGroup, ...treasures].flatMap((group) =>
      this.getAllRoomIdByGroupCFG(VQExploreRoomGroupTbl.getCfg(group)),
    );
    return [...new Set(ids)];
  }

  getAllRoomIdByGroupCFG(groupCFG: VQExploreRoomGroupTbl | undefined): number[] {
    return (groupCFG?.roomIds ?? []).flatMap((id) => VQExploreRoomTbl.getCfg(id)?.roomId ?? []);
  }

  /** Ends when the cover hides the world. The run's first screen is covered already. */
  async showLoadingView(): Promise<void> {
    const { VQExploreLoadingView: cover } = UINameConst;
    const standing = FGUIManager.ins.getPanel(cover.uiName);
    const isCovered = this._firstEnterGame || (standing && !standing.isLifting);
    this._firstEnterGame = false;
    if (isCovered) return;
    const [handler, promise, abort] = this.getAwaitHandler();
    this.refreshWait.push(abort);
    // One that is fading away covers anew.
    FGUIManager.ins.show(cover, handler, {
      showAni: enumWindowAniType.None,
      isActiveOpen: false,
      destroyOther: false,
      openErrorBack: () => handler.run(),
    });
    await promise;
  }

  getAwaitHandler(): [handler: Handler, promise: Promise<void>, abort: () => void] {
    const handler = Handler.create(null, null);
    const { promise, reject } = abandonable((done) => (handler.method = () => done()));
    return [handler, promise, reject];
  }

  /** The switch that is under way stops where it is. */
  clearRefreshWait(): void {
    this.switches++;
    timer.clearAll(this);
    for (const abort of this.refreshWait.splice(0)) abort();
  }

  private open(type: FakeTricksTypeEm): void {
    this.closeGuildWorldView();
    this.checkSkipMainBossBattle();
    this.takeOver(type);
  }

  /** The bottom bar goes back to the exploration when its page is closed. */
  private giveUpGuildWorld(): void {
    if (!this.checkType(GuildTinyWorld) || game.FakePlaySLGMgr?.ins.running) return;
    timer.clearAll(this.guildWait);
    E.ins.event(EventName.VQ_EXPLORELOADING_CLOSE);
    FloatEffect.upItems("团里的地图没能打开，先回去探险吧");
    this.closeGuildWorldView();
  }

  private takeOver(type: FakeTricksTypeEm): void {
    timer.clearAll(this.guildWait);
    FakeWorldMgr.ins.pause();
    this.clearRefreshWait();
    this.trickType = type;
    this.isTeamPlay = this.wantsRogue = false;
    this._lastRogueData = undefined;
    this.clearSomeRogueData();
  }

  private openBigWorld(type: FakeTricksTypeEm): void {
    this.open(type);
    this.resetMainViewSomeState();
  }

  /** Covers the world and builds it. With a `name`, being abandoned is written to the console. */
  private async run(build: Build, name = "", retryMs = 0): Promise<void> {
    this.clearRefreshWait();
    const own = this.switches;
    try {
      if (retryMs === 0) await this.showLoadingView();
      if (own !== this.switches) throw new Abandoned();
      await build();
      if (own === this.switches) this.refreshWait.length = 0;
    } catch (failure) {
      if (failure instanceof Abandoned) {
        if (name) console.log(`The ${name} was left before it had been built`);
        return;
      }
      // The rest of the game stays within reach.
      E.ins.event(EventName.VQ_EXPLORELOADING_CLOSE);
      if (!(failure instanceof MapLoadError)) {
        this.giveUpGuildWorld();
        return faults.report(failure, "a play mode");
      }
      FloatEffect.upItems("地图没能加载出来，正在重试");
      const waitMs = Math.min(retryMs * 2 || RETRY_MS.first, RETRY_MS.most);
      timer.once(waitMs, this, () => void this.run(build, name, waitMs));
    }
  }

  /** A scene whose script comes, or fails, after the player has gone elsewhere would take the world back. */
  private async inTime<T>(script: Promise<T>): Promise<T> {
    const own = this.switches;
    await script.catch(() => {});
    if (own !== this.switches) throw new Abandoned();
    return script;
  }

  private async onEnterGuildChapter(
    chapterData: GuildChapterData,
    otherDatas: readonly SharedUserData[],
  ): Promise<void> {
    this.clearSomeRogueData();
    await buildChapter(chapterData, otherDatas);
    world().setWorldLoaded();
    // The player has chosen this boss: the hero goes up to him without another tap.
    unawaited(objects().executeWorldObjectPackagesCMD0());
    unawaited(objects().executeWorldObjectPackages());
  }

  private async onEnterTeamFight(
    chapterData: GuildChapterData,
    otherDatas: readonly SharedUserData[],
  ): Promise<void> {
    await buildChapter(chapterData, otherDatas);
    world().setWorldLoaded();
    FakePlayTeamMgr.ins.begin();
  }

  private onEnterRogueChapter(): void {
    this.onRogueDataChange();
  }

  private onRogueDataChangeRefreshMap(data: RogueUserData, rebuilds: boolean): void {
    if (!rebuilds) return FakeRogueMgr.ins.refresh(data);
    FakeWorldMgr.ins.pause();
    this.trickType = None;
    this.isTeamPlay = false;
    void this.run(() => FakeRogueMgr.ins.play(data));
  }

  private closeGuildWorldView(): void {
    FGUIManager.ins.closePanel(UINameConst.VQGuildWorldView.uiName);
  }

  private checkSkipMainBossBattle(): void {
    VQServerCombatMgr.ins.checkSkipMainBossBattle();
  }

  private clearSomeRogueData(): void {
    FakeRogueMgr.ins.leave();
  }
}

const isBigWorld = (type: FakeTricksTypeEm): boolean =>
  type === BigWorldTinyMap || type === BigWorldBoom;

declare module "../../../manager/E" {
  interface Payloads {
    [EventName.VQ_MAIN_VIEW_ASKED]: [wish: MainViewWish];
  }
}

declare module "../../../game" {
  interface Game {
    FakeTricksMgr: typeof FakeTricksMgr;
  }
}
game.FakeTricksMgr = FakeTricksMgr;
