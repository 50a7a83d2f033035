import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import { type cTeamUser, TEAM_SLOT_HERO } from "../../../message/vq/teamData";
import type { PlatformData, TeamFormation } from "../../../res/ui/VQTeamForm";
import { DC } from "../../manager/DataCenter";
import { VQMonsterTbl } from "../../tbl";
import { showMonsterBySkin } from "../../utils/VQViewUtils";
import { OtherPlayerMgr } from "../VQOtherPlayer/OtherPlayerMgr";
import { VQTeamCtrl } from "../VQTeam/VQTeamCtrl";
import { choosePet, endChoice } from "./choosePet";
import { VQTeamForm } from "./VQTeamForm";
import { VQTeamFormDragger } from "./VQTeamFormDragger";
import { petAt, VQTeamFormFiller } from "./VQTeamFormFiller";

const foeURL = (picture: string): string => `dynamic/ui/VQTeam/${picture}.png`;

/** The formation of the player's room, with the enemy above it. Each change is asked of the server. */
export class VQTeamGroup extends VQTeamFormDragger {
  /** Where each member's hero stands, by user name. */
  readonly heroTblIdxs = new Map<string, number>();

  private readonly filler: VQTeamFormFiller;

  constructor(private readonly ui: TeamFormation) {
    super(new VQTeamForm(ui));
    this.filler = new VQTeamFormFiller(this.form);
  }

  refresh(): void {
    const room = VQTeamCtrl.data.getRoom();
    if (!room) return;
    const { form, heroTblIdxs } = this;
    this.filler.fill(room.teamMembers);
    heroTblIdxs.clear();
    room.teamMembers.forEach((user, groupIdx) => {
      const row = user?.pos.indexOf(TEAM_SLOT_HERO) ?? -1;
      if (user && row >= 0) heroTblIdxs.set(user.username, form.getTblIdx(groupIdx, row));
    });
    this.switchGroup = VQTeamCtrl.data.isLeader();
    this.resetTblMouse();
  }

  refreshTableReady(): void {
    const room = VQTeamCtrl.data.getRoom();
    if (!room) return;
    this.form.tbls.forEach((tbl, tblIdx) => {
      const member = room.teamMembers[this.form.getGroupIdxByTblIdx(tblIdx)];
      tbl.m_c3.selectedIndex = Number(tbl.m_spine.visible && member?.isReady === true);
    });
  }

  getHeroTblIdx(username: string): number | undefined {
    return this.heroTblIdxs.get(username);
  }

  /** `content` is markup. */
  heroSay(heroTblIdx: number, content: string): void {
    const { m_bubble } = this.form.getTbl(heroTblIdx);
    this.ui.m_talk.addChild(m_bubble); // over what the others have said before
    m_bubble.m_say.text = content;
    m_bubble.m_ani_say.play();
  }

  /** One pair is a boss; else each column has its own foe. */
  refreshMonEleColor(eleArr: readonly (readonly [picture: string, element?: number])[]): void {
    const { m_boss, m_img_boss, m_foe0, m_foe1, m_foe2 } = this.ui;
    if (eleArr.length === 1) {
      m_boss.selectedIndex = 1;
      m_img_boss.url = foeURL(eleArr[0][0]);
      return;
    }
    [m_foe0, m_foe1, m_foe2].forEach((foe, column) => {
      const [picture, element = 0] = eleArr[column] ?? [];
      foe.m_element.selectedIndex = element;
      foe.m_img.url = picture ? foeURL(picture) : "";
    });
  }

  refreshMonSpine(monId: number, scale: number): void {
    this.ui.m_boss.selectedIndex = 1;
    void showMonsterBySkin(VQMonsterTbl.getCfg(monId)?.skin ?? 0, this.ui.m_spine_boss, scale);
  }

  override onMouseClick(): void {
    const { data } = this.form.getTbl(this.downIdx);
    const user = data && VQTeamCtrl.data.getRoom()?.teamMembers[data.groupIdx];
    if (!user) return;
    if (data.pos === TEAM_SLOT_HERO) OtherPlayerMgr.ins.getOtherInfo(user.username);
    else if (data.petSwitch) this.onSwitchPet(user, petAt(user, data.pos), data);
  }

  onSwitchPet(user: cTeamUser, targetPet: DeputyGS2C | undefined, place: PlatformData): void {
    if (user.isReady) return console.log("a ready member keeps his pets");
    choosePet(this, targetPet, user, (pet) => this.onSelectPet(place.rowIdx, pet));
  }

  /** The room may have changed while the choice was open: what stands in the row now goes. */
  onSelectPet(rowIdx: number, pet: DeputyGS2C): void {
    const room = VQTeamCtrl.data.getRoom();
    const own = room?.teamMembers.find((user) => user?.username === DC.selfVo.username);
    if (!room || !own) return;
    VQTeamCtrl.rTeamPet(room.GUID, own.pos[rowIdx], String(pet.id));
    // Of several empty rows the server takes the first: from there he goes on to his own.
    const taken = own.pos.indexOf(own.pos[rowIdx]);
    if (taken !== rowIdx) VQTeamCtrl.rTeamPos(room.GUID, taken, rowIdx);
  }

  override onSwitchGroup(fromGroupIdx: number, toGroupIdx: number): void {
    const room = VQTeamCtrl.data.getRoom();
    if (!room) return;
    const pos = [...room.pos];
    [pos[fromGroupIdx], pos[toGroupIdx]] = [pos[toGroupIdx], pos[fromGroupIdx]];
    VQTeamCtrl.rTeamFightPos(pos);
  }

  /** The server counts the places of a column from the far one, 0. */
  override onSwitchPos(fromTblIdx: number, toTblIdx: number): void {
    const room = VQTeamCtrl.data.getRoom();
    const [from, to] = [fromTblIdx, toTblIdx].map((one) => this.form.getRowByTblIdx(one));
    if (room) VQTeamCtrl.rTeamPos(room.GUID, from, to);
  }

  override onDestroy(): void {
    super.onDestroy();
    this.filler.onDestroy();
    this.form.onDestroy();
    endChoice();
  }
}
