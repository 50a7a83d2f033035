import { eCmdType } from "../../../message/commands";
import { UI_VQExploreTriggeredBossLeaderView } from "../../../res/ui/VQMainBoss";
import { ask } from "../../manager/ask";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQAntiqueTbl, VQExploreChapterTbl, VQExploreDifficultyTbl } from "../../tbl";
import { FGFightMainBoss } from "../combat/manager/FGFightMainBoss";
import { VQServerCombatMgr2 } from "../combat/manager/server-combat-2";
import { FloatEffect } from "../floatText/FloatEffect";
import { JumpView } from "../jump/JumpView";
import { VQBeStrongCtr } from "../VQBeStrong/VQBeStrongCtr";
import { BOSS_ENTERS, showBoss } from "../VQChapterShow/bossFacts";
import { LevelMgr } from "../VQLevel/LevelMgr";
import { firstEventOf } from "../VQLevel/rules";
import { VQMagicWeaponMgr } from "../VQMagicWeapon/VQMagicWeaponMgr";
import { DIFFICULTY_NAMES, itemShowOf } from "./openLeader";
import { DIFFICULTIES, hardestOpen } from "./rules";
import { VQExploreDifficultMgr } from "./VQExploreDifficultMgr";

const COUNTDOWN_MS = 5000;

/** A chapter's boss at the difficulty of the player's choice. He is never fought without a tap. */
export class VQExploreTriggeredBossLeaderView extends FUIBase<UI_VQExploreTriggeredBossLeaderView> {
  static override ui = UI_VQExploreTriggeredBossLeaderView;
  override openSoundId = BOSS_ENTERS;
  override closesOnMask = false;
  protected override readonly follows = [EventName.VQ_COMBAT_POWER_CHANGED];

  _enterFightTime = 0;

  private row!: VQExploreDifficultyTbl;
  private difficulty = 0;

  private get stars(): number {
    return VQExploreDifficultMgr.ins.getChapterStar(this.row.chapterId);
  }

  onCloseSelf(): void {
    this.close();
  }

  /** The server fights the difficulty that it has stored, so the choice goes ahead. */
  onClickStart(): void {
    const { row, difficulty } = this;
    if (this.stars === 0) return this.enterStory();
    const mgr = VQExploreDifficultMgr.ins;
    const power = mgr.getMainLevelCFGByCFGIdAndDiff(row.id, difficulty)?.needFight ?? 0;
    const { lastDifficultId, lastDifficultIdx } = mgr;
    // A warning leads back to the boss before him, not to himself.
    const isAnother = lastDifficultId !== row.id || lastDifficultIdx !== difficulty + 1;
    const before = isAnother ? ([lastDifficultId, lastDifficultIdx] as const) : undefined;
    const fight = () => {
      [mgr.lastDifficultId, mgr.lastDifficultIdx] = [row.id, difficulty + 1];
      VQServerCombatMgr2.ins.begin(new FGFightMainBoss(firstEventOf(row.chapterId)));
    };
    ask(
      this,
      eCmdType.setExploreDifficulty,
      { value: [row.chapterId, difficulty], alone: true },
      () => {
        this.close();
        VQBeStrongCtr.openBeStrongWarn(power, fight, undefined, before);
      },
    );
  }

  /** Of the boss's own chapter: the player may have gone on long ago. */
  showBigGun(): void {
    const { m_img_reward, m_showcase } = this.ui;
    const weapon = VQAntiqueTbl.getCfg(
      VQExploreChapterTbl.getCfg(this.row.chapterId)?.antiqueShow ?? 0,
    );
    m_img_reward.url = weapon ? VQMagicWeaponMgr.getIcon(weapon.id) : "";
    m_showcase.visible = !!weapon;
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_hint.visible = false;
    ui.m_close.onClick(this, this.onCloseSelf);
    ui.m_btn_start.onClick(this, this.onClickStart);
    ui.m_list_diff.onClickItem(this, (_, difficulty) => this.choose(difficulty));
  }

  /** Without a difficulty it shows the next star to win; once all are won, the last choice. */
  override onEnable([chapterId, difficulty]: [chapterId: number, difficulty?: number]): void {
    const row = VQExploreDifficultyTbl.getCfgByChapterId(chapterId);
    // He costs no stamina and leaves no equipment: of what hinders a step, only a lost line bars him.
    const isBarred = !LevelMgr.checkNetConnected() && !LevelMgr.setAndCheckTanBtnState(true);
    if (isBarred || !row) return this.close();
    const hardest = hardestOpen(VQExploreDifficultMgr.ins.difficultData.get(chapterId));
    this.row = row;
    this._enterFightTime = COUNTDOWN_MS;
    this.ui.m_lab_count.setVars({ seconds: this._enterFightTime / 1000 });
    this.ui.m_lab_count.visible = false;
    const isDone = this.stars === DIFFICULTIES;
    const usual = isDone ? VQExploreDifficultMgr.ins.getSelectDiffByCFGId(row.id) : hardest;
    this.choose(Math.min(difficulty ?? usual, hardest));
    this.showBigGun();
  }

  protected override redraw(): void {
    this.choose(this.difficulty);
  }

  private choose(difficulty: number): void {
    const { ui, row, stars } = this;
    if (difficulty > stars)
      return FloatEffect.upItems(`先通过${DIFFICULTY_NAMES[difficulty - 1]}难度`);
    this.difficulty = difficulty;
    showBoss(ui, VQExploreDifficultMgr.ins.getMainLevelCFGByCFGIdAndDiff(row.id, difficulty));
    ui.m_list_reward.show(itemShowOf(row, difficulty), { claimed: difficulty < stars });
    ui.m_list_diff.setData(DIFFICULTY_NAMES, (name, cell, at) => {
      cell.title = name;
      cell.m_state.selectedPage = at < stars ? "won" : at === stars ? "open" : "locked";
      cell.m_chosen.selectedIndex = Number(at === difficulty);
    });
  }

  /** The first fight is the story's, in the boss's own room. */
  private enterStory(): void {
    const isNext = LevelMgr.getCurChapter()?.nextChapter === this.row.chapterId;
    if (!isNext || !LevelMgr.isBossDue()) return FloatEffect.upItems("先探到这位首领面前");
    if (!JumpView.mayEnterScene()) return;
    this.close();
    LevelMgr.enterBossChapter();
  }
}
