/*
 * Shows letters from two sources, the team data and the trial manager, in one drawer. Each is
 * wrapped with a kind, and the drawer asks lettersOf for a tab's rows, render for each cell and
 * timeText for its clock. A tap on a row's button goes by the same wrapper back to the source that
 * the letter came from. Nothing is removed from the lists here: they are collected afresh from
 * both sources at each call.
 */
import { UI_VQTeamInviteListView } from "../../../../res/ui/VQTeam";
import type { LetterRow } from "../../../../res/ui/VQTeamChallenge";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { offer } from "../../../manager/FGUI";
import { VQTeamTreasureSetTbl } from "../../../tbl";
import { ServerTime } from "../../../utils/ServerTime";
import { StringUtils } from "../../../utils/StringUtils";
import { JumpView } from "../../jump/JumpView";
import { OtherPlayerMgr } from "../../VQOtherPlayer/OtherPlayerMgr";
import { showPlayerHead } from "../../VQOtherPlayer/playerHead";
import { type TrialTeam, type TrialUser, VQQinLingMgr } from "../../VQQinLing/VQQinLingMgr";
import type { JoinTeamRequest } from "../../VQQinLing/VQQinLingTypes";
import { LetterDrawer, LetterTab } from "../../VQTeamBtn/LetterDrawer";
import { whyNotFollow } from "../../VQTeamBtn/whyNotFollow";
import { APPLICATION_SECONDS } from "../rules";
import { VQTeamCtrl } from "../VQTeamCtrl";
import type { TeamApplication, VQTeamInvitationLetter } from "../VQTeamData";

export enum LetterType {
  Team = 0,
  QinLing = 1,
}

/**
 * Two marks tell the four shapes apart: kind names the source, and the presence of the key
 * "letter" or "apply" tells an invitation from an application. The `in` checks below rely on these
 * two key names staying distinct.
 */
type Invitation =
  | { kind: LetterType.Team; letter: VQTeamInvitationLetter }
  | { kind: LetterType.QinLing; letter: TrialTeam };
type Application =
  | { kind: LetterType.Team; apply: TeamApplication }
  | { kind: LetterType.QinLing; apply: JoinTeamRequest };
type Letter = Invitation | Application;
/**
 * The part of a player that a row needs, so that leaders, trial members and applicants can all be
 * drawn by the same code.
 */
type Face = Pick<
  TrialUser,
  "username" | "nickname" | "headIcon" | "cLv" | "curTitle" | "sex" | "combatPower"
>;

/** The letters of team play and of the vault trial. */
export class VQTeamInviteListView extends LetterDrawer<Letter> {
  static override ui = UI_VQTeamInviteListView;

  protected override readonly follows = [
    EventName.VQ_TEAM_INVITE_LETTER_CHANGED,
    EventName.VQ_QIN_LING_ON_INVITE_UPDATE,
    EventName.VQ_TEAM_APPLY_LIST_CHANGED,
    EventName.VQ_QIN_LING_ON_JOIN_TEAM_REQ_UPDATE,
  ];

  /**
   * The default empty list lets the view open without arguments; the drawer then starts on the
   * invitations.
   */
  override onEnable(args: readonly [tab?: number] = []): void {
    E.ins
      .on(EventName.VQ_TEAM_INVITE_LIST_VIEW_FORCE_CLOSE, this, () => this.close())
      // The room's screen has come.
      .on(EventName.VQ_TEAM_ENTER_HALL, this, () => this.close())
      .on(EventName.VQ_QIN_LING_BAO_KU_BOSS_ASSIST_OPEN_CLOSE, this, () => this.close())
      .on(EventName.VQ_QIN_LING_TEAM_UPDATE, this, this.onTrialTeam);
    super.onEnable(args);
  }

  collectInvitationLetters(): Invitation[] {
    // Team letters come first and trial letters after them, each in its source's own order: two of
    // the first and one of the second give three rows, with the trial's last. Of a trial entry
    // only its team is kept.
    return [
      ...[...VQTeamCtrl.data.invitationLetter.values()].map((letter) => ({
        kind: LetterType.Team as const,
        letter,
      })),
      ...VQQinLingMgr.ins.inviteLetters.map(({ team }) => ({
        kind: LetterType.QinLing as const,
        letter: team,
      })),
    ];
  }

  collectApplyLetters(): Application[] {
    return [
      ...[...VQTeamCtrl.data.applyList.values()].map((apply) => ({
        kind: LetterType.Team as const,
        apply,
      })),
      ...VQQinLingMgr.ins.joinTeamRequests.map((apply) => ({
        kind: LetterType.QinLing as const,
        apply,
      })),
    ];
  }

  onAgreeClick({ kind, letter }: Invitation): void {
    // A trial invitation is answered at once, without the mayLeave check that guards the team
    // branch. When that check fails, no request is sent and the letter stays in the list.
    if (kind === LetterType.QinLing) VQQinLingMgr.ins.acceptInvite(letter.teamGuid, true);
    // The run would take the labyrinth's world away.
    else if (JumpView.mayLeave()) VQTeamCtrl.rTeamAcceptInvite(letter.GUID);
  }

  onRefuseClick({ kind, letter }: Invitation): void {
    if (kind === LetterType.Team) VQTeamCtrl.rTeamDelInviteLetter(letter.GUID);
    else VQQinLingMgr.ins.acceptInvite(letter.teamGuid, false);
  }

  onAgreeApplyClick({ kind, apply }: Application): void {
    // Applications are answered by the applicant's username, whereas invitations are answered by
    // the team's GUID.
    if (kind === LetterType.Team) VQTeamCtrl.rTeamApplyAgree(apply.user.username);
    else VQQinLingMgr.ins.channelAcceptJoinTeam(true, apply.user.username);
  }

  onRefuseApplyClick({ kind, apply }: Application): void {
    if (kind === LetterType.Team) VQTeamCtrl.rTeamApplyReject(apply.user.username);
    else VQQinLingMgr.ins.channelAcceptJoinTeam(false, apply.user.username);
  }

  /** With the host's yes the vault's room is full: he goes on there. */
  private onTrialTeam(): void {
    // Both conditions matter: a player reading invitations, or one who still has applicants to
    // answer, keeps the drawer open when the trial team changes.
    const isAnswered = this.tab === LetterTab.Applications && this.lettersOf(this.tab).length === 0;
    if (isAnswered && VQQinLingMgr.ins.peekP2(false)) this.close();
  }

  protected lettersOf(tab: LetterTab): Letter[] {
    return tab === LetterTab.Invitations
      ? this.collectInvitationLetters()
      : this.collectApplyLetters();
  }

  protected render(letter: Letter, cell: LetterRow): void {
    const user = userOf(letter);
    showPlayerHead(cell.m_head, user, cell);
    cell.m_name.text = [user.nickname, ...charmsOf(letter)].join(" · ");
    // An invitation tells where the team is going; an application tells how strong the applicant
    // is.
    cell.m_power.text =
      "letter" in letter ? goalOf(letter) : `战力：${StringUtils.convertNum(user.combatPower)}`;
    cell.m_btn_look.setClick(() => OtherPlayerMgr.ins.getOtherInfo(user.username));
    // Only an invitation can be held back by a reason, and the room asked about is the one of the
    // same kind. For an application the reason is undefined. Both functions run later than render,
    // so they see the room as it is then.
    offer(
      this,
      cell.m_btn_agree,
      () => ("letter" in letter ? whyNotFollow(isInTeam(letter.kind)) : undefined),
      () => ("letter" in letter ? this.onAgreeClick(letter) : this.onAgreeApplyClick(letter)),
    );
    cell.m_btn_refuse.setClick(() =>
      "letter" in letter ? this.onRefuseClick(letter) : this.onRefuseApplyClick(letter),
    );
  }

  protected timeText(letter: Letter): string {
    // Those of the vault wait as long as their room.
    if (letter.kind === LetterType.QinLing) return "等着回话";
    const isInvitation = "letter" in letter;
    // A missing setting counts as 0, which makes every team invitation read 0 seconds.
    const cooldown = VQTeamTreasureSetTbl.pervate_invation_cd ?? 0;
    const life = isInvitation ? cooldown : APPLICATION_SECONDS;
    // The two clocks may be a second apart.
    const age = Math.max(0, ServerTime.serverTime - timeOf(letter));
    // With a life of 60 and an age of 45 this shows 15. A letter stamped one second ahead of the
    // server clock has its age raised from -1 to 0 and shows 60, not 61; one older than its life
    // stays at 0.
    return `还有${Math.max(0, life - age)}秒`;
  }
}

/** He can be in a room of each kind. */
const isInTeam = (kind: LetterType): boolean =>
  kind === LetterType.Team ? VQTeamCtrl.data.getRoom() !== undefined : VQQinLingMgr.ins.isInRoom;

/**
 * The person whose face stands on the row: the applicant, the team's leader, or the first member
 * of a trial team. render reads fields of the result straight away, so a trial team must have at
 * least one member.
 */
function userOf(entry: Letter): Face {
  if ("apply" in entry) return entry.apply.user;
  return entry.kind === LetterType.Team ? entry.letter.teamLeader : entry.letter.teamMembers[0];
}

/**
 * The parameter type admits team letters only, so timeText has to return for the trial kind before
 * it calls this.
 */
const timeOf = (entry: Extract<Letter, { kind: LetterType.Team }>): number =>
  "letter" in entry ? entry.letter.time : entry.apply.time;

function goalOf({ kind, letter }: Invitation): string {
  if (kind === LetterType.QinLing) return "去宝库试炼";
  const { type, mainland, fightType } = letter;
  // A team whose configuration is not found leaves the quotation marks empty instead of failing.
  return `去“${VQTeamCtrl.getTeamCfg(type, mainland, fightType)?.name ?? ""}”`;
}

/** What speaks for that team. */
function charmsOf(entry: Letter): string[] {
  // Applications and trial invitations have no such marks, so their row shows the bare nickname. A
  // team letter with both marks reads "nickname · 幸运星 · 团友".
  if ("apply" in entry || entry.kind === LetterType.QinLing) return [];
  const { letter } = entry;
  return [
    ...(VQTeamCtrl.hasLuck(letter) ? ["幸运星"] : []),
    ...(letter.sameFamily ? ["团友"] : []),
  ];
}
