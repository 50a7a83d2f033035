/*
 * Sums up the fights of the run and shows them as a tree, with one branch for each team number and
 * its pets and lingbao beneath the hero. On opening, `runStatistics` turns the recorded fights
 * into units and figures; the units are then grouped, and totals and leaders are gathered. Tree
 * nodes carry just a uid, and the renderer looks up the unit and its figures by it. The sums must
 * therefore be complete before the tree is built, since the leaders also decide which branches
 * start open.
 */
import { TreeNode } from "../../../../engine";
import type { UnitSum } from "../../../message/commands";
import { ActorType } from "../../../message/enums";
import type { ActorInitParams } from "../../../message/fight/actorParams";
import { LingBaoBattleData } from "../../../message/game/LingBaoMsg";
import { UI_VQTeamFightStatView } from "../../../res/ui/VQTeamFight";
import { FUIBase } from "../../manager/FGUI";
import { StringUtils } from "../../utils/StringUtils";
import { getActorName, getHeroLingBaoInfos } from "../../utils/VQViewUtils";
import { iconUrl } from "../item/rewardLook";
import { VQTeamCtrl } from "../VQTeam/VQTeamCtrl";
import { runStatistics, type RunUnit } from "./runStatistics";

/** Beside the kinds of `ActorType`. */
const LINGBAO = 99;

type Figures = Pick<UnitSum, "damage" | "beDamage" | "heal">;

interface StatGroup {
  team: number;
  /**
   * Stays -1 until a hero of this team turns up among the units.
   */
  heroUid: number;
  petUids: number[];
  lingbaoUids: number[];
}

type Cell = UI_VQTeamFightStatView["m_tree"]["cells"][number];

/** What each member's fighters have dealt, taken and healed in the run. */
export class VQTeamFightStatView extends FUIBase<UI_VQTeamFightStatView> {
  static override ui = UI_VQTeamFightStatView;

  statMap: ReadonlyMap<number, Figures> = new Map();
  groups = new Map<number, StatGroup>();
  dmgTotal = 0;
  beDmgTotal = 0;
  healTotal = 0;
  maxDmg = 0;
  maxBeDmg = 0;
  maxHeal = 0;
  /**
   * The three leaders stay at -1 while nobody has a figure above zero, so no flag is shown for
   * that figure.
   */
  dmgTopUid = -1;
  beDmgTopUid = -1;
  healTopUid = -1;

  private units = new Map<number, RunUnit>();

  override onAwake(): void {
    // Set before `onEnable` fills the tree, as the nodes hold no more than a uid and need this to
    // be drawn.
    this.ui.m_tree.nodeRenderer = (node, cell) => this.renderNode(node, cell);
  }

  override onEnable(): void {
    const { waveFights } = VQTeamCtrl.data;
    const { units, statMap } = runStatistics(waveFights.values());
    this.statMap = statMap;
    this.units = new Map(units.map((unit) => [unit.uid, unit]));
    for (const { uid, actor, isLingbao } of units)
      this.addUnitToGroup(uid, isLingbao ? LINGBAO : actor.type, actor.team ?? 0);
    for (const { uid } of units) this.everyUnitStat(uid);
    this.ui.m_isEmpty.selectedIndex = Number(units.length === 0);
    this.ui.m_count.text =
      units.length > 0 ? `打了${waveFights.size}场，点开看各人的灵兽和灵宝` : "";
    const leaders = [this.dmgTopUid, this.beDmgTopUid, this.healTopUid];
    const { rootNode } = this.ui.m_tree;
    rootNode.removeChildren();
    for (const { heroUid, petUids, lingbaoUids } of this.groups.values()) {
      // A hero who fell before the player came back is in none of the fights that he was sent.
      const uids = [heroUid, ...petUids, ...lingbaoUids].filter((uid) => uid >= 0);
      // The hero heads the branch; if he is missing, the first pet or lingbao takes his place and
      // is not listed again beneath.
      const [first, ...others] = uids;
      const node = rootNode.addChild(new TreeNode<unknown>(first, true));
      for (const uid of others) node.addChild(new TreeNode<unknown>(uid, false));
      // Whoever leads in something is seen at once.
      node.expanded = this.groups.size === 1 || others.some((uid) => leaders.includes(uid));
    }
  }

  /** The run's figures are summed up once. */
  protected override redraw(): void {}

  addUnitToGroup(uid: number, type: ActorType | typeof LINGBAO, team: number): void {
    // A team's group is made when its first unit comes, so the branches stand in the order in
    // which the teams first appear.
    const group = this.groups.get(team) ?? { team, heroUid: -1, petUids: [], lingbaoUids: [] };
    this.groups.set(team, group);
    if (type === ActorType.Hero) group.heroUid = uid;
    else if (type === ActorType.Pet) group.petUids.push(uid);
    else if (type === LINGBAO) group.lingbaoUids.push(uid);
  }

  everyUnitStat(uid: number): void {
    const sum = this.statMap.get(uid);
    if (!sum) return;
    this.dmgTotal += sum.damage;
    this.beDmgTotal += sum.beDamage;
    this.healTotal += sum.heal;
    // A tie keeps the earlier unit: with 500, 800 and 800 the second one leads, the maximum is 800
    // and the total 2100.
    if (sum.damage > this.maxDmg) [this.maxDmg, this.dmgTopUid] = [sum.damage, uid];
    if (sum.beDamage > this.maxBeDmg) [this.maxBeDmg, this.beDmgTopUid] = [sum.beDamage, uid];
    if (sum.heal > this.maxHeal) [this.maxHeal, this.healTopUid] = [sum.heal, uid];
  }

  fillNode(node: Cell, uid: number): void {
    const { damage = 0, beDamage = 0, heal = 0 } = this.statMap.get(uid) ?? {};
    const rows = [
      [node.m_bar0, node.m_value0, node.m_flag0, damage, this.dmgTotal, this.dmgTopUid],
      [node.m_bar1, node.m_value1, node.m_flag1, beDamage, this.beDmgTotal, this.beDmgTopUid],
      [node.m_bar2, node.m_value2, node.m_flag2, heal, this.healTotal, this.healTopUid],
    ] as const;
    for (const [bar, text, flag, value, total, top] of rows) {
      // The bar measures a share of the whole run's total, not of the best figure: 800 out of
      // 2100. The floor of 1 keeps the range from being zero when nothing was dealt, taken or
      // healed.
      bar.max = Math.max(total, 1);
      bar.value = value;
      text.text = StringUtils.convertNum(value);
      flag.visible = uid === top;
    }
  }

  private renderNode(node: TreeNode, cell: Cell): void {
    // This is the uid that `onEnable` put into the node.
    const uid = node.data as number;
    const { actor, isLingbao = false } = this.units.get(uid) ?? {};
    const name = actor ? getActorName(actor) : "";
    cell.m_name.text = isLingbao ? "灵宝" : name;
    this.fillNode(cell, uid);
    // The tree has two kinds of cell. One without `m_head` shows an icon: the lingbao's own, or a
    // portrait found by the unit's name.
    if (!("m_head" in cell)) {
      cell.m_icon.m_icon.url =
        isLingbao && actor ? lingbaoUrl(actor) : `dynamic/portrait/${name}.png`;
      return;
    }
    // The actor's team number is also the member's seat in the room. The member's head is needed
    // when a pet or lingbao heads the branch because no hero was recorded.
    const member = VQTeamCtrl.data.getRoom()?.teamMembers.at(actor?.team ?? 0);
    if (actor?.type === ActorType.Hero)
      cell.m_head.setOtherHead(actor.headIcon, 0, 0, 0, actor.showPlayerArgs.sex);
    else cell.m_head.setOtherHead(member?.headIcon ?? 0, 0, 0, 0, member?.sex);
  }
}

/** The first that he has worn stands for all of them. */
function lingbaoUrl(actor: ActorInitParams): string {
  const worn = actor.type === ActorType.Hero ? actor.lingbaobattleData : undefined;
  const [first] = getHeroLingBaoInfos(new LingBaoBattleData().copydata(worn));
  return iconUrl(first?.lingbaoCFG.pic);
}
