/*
 * Keeps a team hall in step with the player's room, from its opening until the fight starts.
 * onAwake builds the parts, onEnable ties them to the events, and refresh reads the room afresh
 * from VQTeamCtrl.data and hands the work to the parts, so the hall holds hardly any state of its
 * own. Presses only send requests: the ready button changes when the server's answer comes back as
 * an event. What differs between the halls is left to showFight, which runs when the room's land
 * changes.
 */
import { clock, timer } from "../../../../engine";
import { enumChatType } from "../../../message/enums";
import type { UI_VQTeamHallView, UI_VQTeamMapBossHallView } from "../../../res/ui/VQTeamHall";
import { E } from "../../manager/E";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { VQTeamTreasureSetTbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { pictured } from "../chat/chatWords";
import type { ChatContentVo } from "../chat/ChatContentVo";
import { ChatLineHandler } from "../VQMain/view/ChatLineHandler";
import { VQTeamCtrl } from "../VQTeam/VQTeamCtrl";
import { VQTeamGroup } from "../VQTeamForm/VQTeamGroup";
import { askToLeave } from "./askToLeave";
import { beginTeamFight } from "./beginTeamFight";
import { VQTeamBarrage } from "./parts/VQTeamBarrage";
import { VQTeamBuffAndTips } from "./parts/VQTeamBuffAndTips";
import { VQTeamFightCD } from "./parts/VQTeamFightCD";
import { VQTeamQuickSpeech } from "./parts/VQTeamQuickSpeech";
import { VQTeamUserList } from "./parts/VQTeamUserList";

/** Two presses of the ready button within this time are one. */
const READY_PAUSE_MS = 500;
const FIGHT_COUNTDOWN = 3;
/** A moving picture in a bubble. */
const EMOJI_SIZE = 100;

/** What both halls do: seats, formation, talk, readiness, and the way into the fight. */
export abstract class TeamHall<
  UI extends UI_VQTeamHallView | UI_VQTeamMapBossHallView,
> extends FUIBase<UI> {
  override blockOther = true;

  /**
   * The parts exist only from onAwake on, although their types do not say so.
   */
  group!: VQTeamGroup;
  userList!: VQTeamUserList;
  barrage!: VQTeamBarrage;
  quickSpeech!: VQTeamQuickSpeech;
  buffAndTips!: VQTeamBuffAndTips;
  fightCD!: VQTeamFightCD;
  chatLineHandler!: ChatLineHandler;
  /** In ms, on the player's own clock. */
  readyClickTime = -Infinity;
  /** The room's land when the fight was last shown: the map's boss may make way for the next one. */
  private shownLand = 0;

  /** Name, place, enemy and prizes of the room's fight. */
  protected abstract showFight(): void;

  override onAwake(): void {
    const { ui } = this;
    this.group = new VQTeamGroup(ui.m_form);
    this.userList = new VQTeamUserList([ui.m_seat0, ui.m_seat1, ui.m_seat2]);
    this.barrage = new VQTeamBarrage(ui.m_barrage);
    this.quickSpeech = new VQTeamQuickSpeech(ui.m_speech, ui.m_phrases, ui.m_btn_speech);
    this.buffAndTips = new VQTeamBuffAndTips(ui.m_buffs, ui.m_tips);
    this.fightCD = new VQTeamFightCD(ui.m_fightCD);
    this.chatLineHandler = new ChatLineHandler(ui.m_chatLine);
    ui.m_btn_ready.onClick(this, this.onReadyClick);
    ui.m_btn_leave.onClick(this, askToLeave);
  }

  /**
   * The handlers go in before the first refresh. Setting shownLand back to 0 makes that refresh
   * call showFight again when the hall is reopened for the same land.
   */
  override onEnable(): void {
    E.ins
      .on(EventName.VQ_TEAM_ROOM_INFO_UPDATE, this, this.refresh)
      .on(EventName.VQ_TEAM_HALL_ACTOR_TABLE_CHANGED, this, this.refresh)
      .on(EventName.VQ_TEAM_FIGHT_POS_CHANGED, this, this.refresh)
      .on(EventName.VQ_TEAM_HALL_READY_STATE_CHANGED, this, this.onReadyStateChanged)
      .on(EventName.VQ_TEAM_CHAT_STATE_CHANGED, this, () => this.userList.refresh())
      .on(EventName.VQ_CHAT_CONTENT_UPDATE, this, (line) => line && this.onChatUpdate(line));
    timer.loop(1000, this, this.updateAutoFightTime);
    this.shownLand = 0;
    this.refresh();
    // The loop first fires after a second, so the text is set once by hand.
    this.updateAutoFightTime();
  }

  override onClosePanel(): void {
    askToLeave();
  }

  refresh(): void {
    const room = VQTeamCtrl.data.getRoom();
    const own = room?.teamMembers.find((user) => user?.username === DC.selfVo.username);
    // The fight comes before the parts and before whatever a subclass refreshes next, since that
    // may rest on what showFight stores.
    if (room && room.mainland !== this.shownLand) {
      this.shownLand = room.mainland;
      this.showFight();
    }
    this.group.refresh();
    this.userList.refresh();
    this.buffAndTips.refresh();
    // Without a room, or without the player in it, he counts as not ready and may drag.
    this.showReady(own?.isReady ?? false);
  }

  updateAutoFightTime(): void {
    const room = VQTeamCtrl.data.getRoom();
    if (!room) return;
    const { coerce_time } = VQTeamTreasureSetTbl.getCfg(1)!;
    // The server's clock may be a moment ahead.
    const waited = Math.max(0, ServerTime.serverTime - room.createTime);
    // With a coerce_time of 60 and 12.5 seconds waited, 47 is shown. Zero is still shown; below it
    // the text is emptied.
    const left = Math.floor(coerce_time - waited);
    this.ui.m_autoTime.text = left >= 0 ? `${left}秒后自动进入副本` : "";
  }

  onReadyClick(): void {
    const now = clock.now;
    // A press that is ignored does not restart the pause: of presses at 0, 300 and 550 ms, the
    // first and the third are sent.
    if (now - this.readyClickTime < READY_PAUSE_MS) return;
    this.readyClickTime = now;
    // Asks for the opposite of what the button shows: index 0 is not ready, so true is sent.
    VQTeamCtrl.rTeamReady(VQTeamCtrl.data.myRoomId, this.ui.m_ready.selectedIndex === 0);
  }

  onReadyStateChanged(username: string, isReady: boolean): void {
    // A mate's change must not touch the player's own button or his right to drag; the marks on
    // the platforms are redrawn for everyone.
    if (username === DC.selfVo.username) this.showReady(isReady);
    this.group.refreshTableReady();
  }

  onChatUpdate(line: ChatContentVo): void {
    const { channel, content, username } = line;
    if (channel !== enumChatType.team || content.split("|")[0] === "GM") return;
    const platform = this.group.getHeroTblIdx(username);
    // Whoever has no hero in the formation gets neither bubble nor barrage. The test is for
    // undefined, because platform 0 is a valid one.
    if (platform === undefined) return;
    this.group.heroSay(platform, pictured(content, EMOJI_SIZE, 1, ""));
    this.barrage.addBarrage(line);
  }

  /** The run has begun on the server: everybody sees the last seconds. */
  countDown(): void {
    // The timer goes on writing this text during the countdown, so it is hidden rather than
    // emptied.
    this.ui.m_autoTime.visible = false;
    this.fightCD.start(FIGHT_COUNTDOWN, () => this.beginTeamFight());
  }

  beginTeamFight(): void {
    // The bare name is the imported function, not this method, so this does not call itself.
    beginTeamFight();
  }

  override onDestroy(): void {
    const { group, userList, barrage, quickSpeech, buffAndTips, fightCD, chatLineHandler } = this;
    // A hall that was called off before it opened has none of them.
    for (const part of [group, userList, barrage, quickSpeech, buffAndTips, fightCD])
      part?.onDestroy();
    chatLineHandler?.onDestroy();
    // Gives up the music under the same owner, this hall, that a subclass passes when it enters
    // its fight's music.
    SoundUtils.ins.recoverChapterMusic(undefined, this);
  }

  private showReady(isReady: boolean): void {
    this.ui.m_ready.selectedIndex = Number(isReady);
    // A ready member's formation is fixed: he has to take his readiness back before he can drag
    // again.
    this.group.dragable = !isReady;
  }
}
