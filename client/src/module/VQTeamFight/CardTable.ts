/*
 * Shows the three cards at the end of a run and has them turned through the server. A tap reaches
 * `turn`, where the subclass decides what comes before the request; the card itself changes only
 * when VQ_TEAM_CARD_OPENED arrives and onCardOpened finds its record in
 * VQTeamCtrl.data.openedCard. Cards of mates take the same way. Positions count from 1 in the data
 * and in `turn`, but from 0 in `cards` and onCardClick.
 */
import { clock } from "../../../../engine";
import { ActorType } from "../../../message/enums";
import type {
  RewardCard,
  UI_VQTeamSettlementCardView,
  UI_VQTeamSettlementNPCCardView,
} from "../../../res/ui/VQTeamFight";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { VQTeamTreasureMonTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { pairOf, type RewardEntry } from "../item/RewardEntry";
import { holdPopups } from "../popup/besidePopups";
import { ownCard } from "../VQTeam/ownCard";
import { VQTeamCtrl } from "../VQTeam/VQTeamCtrl";
import { type OpenedCard, VQTeamData } from "../VQTeam/VQTeamData";
import { fillCell, realQualityOf } from "./fillCell";
import { runStatistics } from "./runStatistics";

const TAP_PAUSE_MS = 1000;
const BOX_SOUND = 10102;

/** Three cards, one for each member. Everybody sees what the others turn. */
export abstract class CardTable<
  UI extends UI_VQTeamSettlementCardView | UI_VQTeamSettlementNPCCardView,
> extends FUIBase<UI> {
  override blockOther = true;

  /** The player has turned his. */
  isOpened = false;
  /** In ms, on the player's own clock. */
  clickTime = -Infinity;
  _mainland = 0;
  _fightType = 0;
  /** By real quality; the lesser rewards are silent. */
  readonly qSounds: Readonly<Record<number, number>> = { 4: 10066, 5: 10149, 6: 10155, 7: 10157 };

  private _closeHandler: (() => unknown) | undefined;

  protected get cards(): RewardCard[] {
    const { m_card0, m_card1, m_card2 } = this.ui;
    return [m_card0, m_card1, m_card2];
  }

  override onAwake(): void {
    this.ui.m_btn_get.onClick(this, this.onGetReward);
    this.ui.m_btn_close.onClick(this, this.onCloseView);
    this.cards.forEach((card, at) => {
      // The face is looked at when the tap comes, for it changes while the screen is open. A card
      // that has been turned no longer reacts.
      card.onClick(this, () => card.m_face.selectedPage === "down" && this.onCardClick(at));
    });
  }

  override onEnable(closeHandler?: () => unknown): void {
    holdPopups(this);
    const { ui } = this;
    const room = VQTeamCtrl.data.getRoom();
    this._closeHandler = closeHandler;
    this._mainland = room?.mainland ?? 0;
    this._fightType = room?.fightType ?? 0;
    ui.m_grade.text = this.gradeName();
    ui.m_btn_get.title = room && ownCard(room).isPaid ? "翻牌" : "领取奖励";
    for (const card of this.cards) card.m_face.selectedPage = "down";
    ui.m_ani_in.play(() => this.onEntered());
  }

  /** The way back is taken however the screen closes. */
  override onDisable(): void {
    const { _closeHandler: handler } = this;
    // Cleared before the call, so that the handler runs once even if it leads to this screen being
    // closed again.
    this._closeHandler = undefined;
    handler?.();
  }

  onCardClick(index: number): void {
    // isOpened is set only when the answer is there; until then the pause holds back a second
    // request. After a tap at 5000 ms one at 5999 is dropped and one at 6000 counts. The first
    // passes because clickTime starts at -Infinity.
    if (this.isOpened || clock.now - this.clickTime < TAP_PAUSE_MS) return;
    this.clickTime = clock.now;
    SoundUtils.ins.playClick();
    this.turn(index + 1);
  }

  /** Turns the first card that nobody has. */
  onGetReward(): void {
    if (this.isOpened) return FloatEffect.upItems("已领取");
    // If only card 1 is turned, this gives 2, onCardClick gets 1, and `turn` gets 2 again. With
    // all three turned nothing happens.
    const free = firstFree();
    if (free !== undefined) this.onCardClick(free - 1);
  }

  /**
   * A mate's card is filled at once. The player's own first plays m_ani_away, gets its contents
   * while it is away, and then opens; his rewards are listed below after that. isOpened is set
   * before the animations, so no further tap is taken while they run.
   */
  onCardOpened(pos: number): void {
    const opened = VQTeamCtrl.data.openedCard.get(pos);
    const card = this.cards.at(pos - 1);
    if (!opened || !card) return;
    if (opened.username !== DC.selfVo.username) return this.fillCard(card, opened, "up");
    this.isOpened = true;
    this.ui.m_btn_get.set({ title: "已领取", grayed: true });
    this.onOwnOpened();
    SoundUtils.ins.playSoundById(BOX_SOUND);
    card.m_ani_away.play(() => {
      this.fillCard(card, opened, "own");
      card.m_ani_open.play(() => this.onUpdateReward(opened));
    });
  }

  /** `pos` counts from 1. */
  protected abstract turn(pos: number): void;
  protected abstract onCloseView(): void;
  protected onOwnOpened(): void {}

  protected onEntered(): void {
    // Cards turned before or during the entrance have their records already and are shown by this
    // loop. Listening begins only afterwards, so none of them is shown twice.
    for (const pos of VQTeamCtrl.data.openedCard.keys()) this.onCardOpened(pos);
    E.ins.on(EventName.VQ_TEAM_CARD_OPENED, this, this.onCardOpened);
  }

  /** While he was asked for a key, a mate may have turned that one. */
  protected request(pos: number): void {
    const { openedCard, myRoomId = "" } = VQTeamCtrl.data;
    // If he chose 2 and mates have turned 1 and 2, card 3 is asked for. When none is free, his own
    // choice is sent all the same and the server has to answer it.
    VQTeamCtrl.rTeamFanpa(openedCard.has(pos) ? (firstFree() ?? pos) : pos, myRoomId);
  }

  private fillCard(card: RewardCard, opened: OpenedCard, page: "up" | "own"): void {
    const { headIcon, sex } = faceOf(opened);
    card.m_face.selectedPage = page;
    card.m_head.setOtherHead(headIcon, 0, 0, 0, sex);
    card.m_name.text = opened.nickname;
    card.m_none.visible = opened.rewards.length === 0;
    card.m_rewards.setData(opened.rewards, ({ data }, cell) => fillCell(cell, data));
  }

  /** Below the table lies what is his now. */
  private onUpdateReward({ rewards }: OpenedCard): void {
    // toSorted works on a copy: the best one is needed for the sound, while the list below keeps
    // the order in which the rewards came.
    const [best] = rewards.toSorted((a, b) => realQualityOf(b.data) - realQualityOf(a.data));
    if (best) this.playRewardSound(best.data);
    this.ui.m_own.visible = rewards.length > 0;
    this.ui.m_list_reward.show(rewards.map(({ data }) => pairOf(data)));
  }

  private playRewardSound(entry: RewardEntry): number {
    const quality = realQualityOf(entry);
    if (quality in this.qSounds) SoundUtils.ins.playSoundById(this.qSounds[quality]);
    return quality;
  }

  private gradeName(): string {
    const { fightLine, isLastFightWon } = VQTeamCtrl.data;
    const cfg = VQTeamCtrl.getCurrTeamCfg();
    const row = VQTeamTreasureMonTbl.getCfg(cfg?.monster_room_id ?? 0);
    if (!cfg?.cost?.length || !row) return cfg?.name ?? "";
    // A lost last wave stands in fightLine too: five entries with the last one lost make 4. Runs
    // whose config has no cost, or no row in the table, show the bare name without a grade.
    const won = fightLine.length - Number(!isLastFightWon);
    const grade = VQTeamCtrl.getScoreIndex(won, row.minScore);
    return `${cfg.name} 评级 ${VQTeamData.scoreName[grade] ?? ""}`;
  }
}

const firstFree = (): number | undefined =>
  [1, 2, 3].find((pos) => !VQTeamCtrl.data.openedCard.has(pos));

/** Whoever has turned his card may have left the room already; the fights still know him. */
function faceOf({ username, nickname }: OpenedCard): { headIcon: number; sex: number } {
  const { data } = VQTeamCtrl;
  const member = data.getRoom()?.teamMembers.find((one) => one?.username === username);
  if (member) return member;
  // The units of the fights are matched by nickname, and only heroes count. If nobody fits, the
  // card gets head 0 and sex 1.
  for (const { actor } of runStatistics(data.waveFights.values()).units)
    if (actor.type === ActorType.Hero && actor.name === nickname)
      return { headIcon: actor.headIcon, sex: actor.showPlayerArgs.sex };
  return { headIcon: 0, sex: 1 };
}
