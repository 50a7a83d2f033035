import { expect, onTestFinished, test } from "vitest";
import { canTap, tap, type UIObject } from "../../../../engine";
import type { Player } from "../../../../server/Player";
import { mainTowersOf } from "../../../../server/players/towers";
import { cavesOf } from "../../../../server/features/sideModes/earthCracks";
import { play, until } from "../../../../testing/bench";
import { expectSameStock } from "../../../../testing/commands";
import { fightUntil, openSettlement, startFighter } from "../../../../testing/fights";
import { opened, tapThrough } from "../../../../testing/walking";
import type { UI_Ladder } from "../../../res/ui/VQLevelLayerView";
import { UINameConst } from "../../manager/FGUI";
import { VQMonsterGroupTbl } from "../../tbl";
import { JumpView } from "../jump/JumpView";
import { VQAutoExploreMgr } from "../VQAutoExplore/VQAutoExploreMgr";
import { VQBigWorldMapMgr } from "../VQBigWorld/VQBigWorldMapMgr";
import { VQFightMgr } from "./VQFightMgr";

const TOO_STRONG = 1_000_000;
const [CRACK, TOWER] = [1257, 1256];

interface Mode {
  name: string;
  prepare?(player: Player): void;
  /** Walks to the button that begins the fight. */
  approach(): Promise<UIObject>;
  /** The same button afterwards. */
  again(): Promise<UIObject>;
  /** The fight cannot be begun again at once. */
  rests?: boolean;
}

async function challenge(): Promise<UIObject> {
  const { ui } = await opened(UINameConst.VQLevelMainView);
  return ((await until(() => ui.m_loadPos.children.at(0))) as UI_Ladder).m_btn_challenge;
}

async function crackFight(): Promise<UIObject> {
  await tapThrough("敲墙的笋鼠");
  return (await opened(UINameConst.VQDiFengFightView)).ui.m_btn_fight;
}

async function bossFight(): Promise<UIObject> {
  await tapThrough("偷饭铁鼎");
  return (await opened(UINameConst.VQExploreTriggeredBossLeaderView)).ui.m_btn_start;
}

async function sideLineFight(): Promise<UIObject> {
  VQBigWorldMapMgr.ins.goMapByEvtId(110);
  return (await opened(UINameConst.VQBigWorldNormalTip)).ui.m_comp_btn.m_btn_gogogo;
}

const mazeCell = async (): Promise<UIObject> =>
  (await opened(UINameConst.VQExploreSideFBView)).board!.cells.get("1_4")!.thing;

const modes: Mode[] = [
  {
    name: "a main level",
    async approach() {
      await tapThrough("菜单", "主线关");
      return challenge();
    },
    again: challenge,
  },
  {
    name: "a tower's layer",
    prepare: (player) => void mainTowersOf(player).set(1, { mapid: 1, layer: 4, extrareward: [] }),
    async approach() {
      await tapThrough("菜单", "主线塔", "竹溪塔");
      return challenge();
    },
    again: challenge,
  },
  {
    name: "a crack's event",
    prepare: (player) => void (cavesOf(player)[1].event[2] = [0, 0]),
    async approach() {
      JumpView.jump(CRACK);
      await tapThrough("地下见闻");
      return crackFight();
    },
    async again() {
      const talk = await opened(UINameConst.VQDialog2View);
      while (!talk.destroyed) {
        tap(talk.ui.m_cover);
        await play(400);
      }
      return crackFight();
    },
    rests: true,
  },
  {
    name: "a maze's cell",
    async approach() {
      JumpView.jump(TOWER);
      await tapThrough("进入");
      return mazeCell();
    },
    again: mazeCell,
  },
  {
    name: "a boss who was beaten before",
    async approach() {
      await tapThrough("菜单", "首领");
      return bossFight();
    },
    again: bossFight,
  },
  { name: "a side line", approach: sideLineFight, again: sideLineFight },
];

test.each(modes)("a lost fight of $name costs nothing and leads back to it", async (mode) => {
  const groups = VQMonsterGroupTbl.rows.map((row) => ({ row, attAdj: row.attAdj }));
  for (const { row } of groups) row.attAdj = TOO_STRONG;
  onTestFinished(() => groups.forEach(({ row, attAdj }) => (row.attAdj = attAdj)));
  const { player } = await startFighter({ cLv: 12, stock: { POWER: 100 }, prepare: mode.prepare });
  tap(await mode.approach());
  await fightUntil(openSettlement);
  await play(1500);
  openSettlement()?.onClosePanel();
  await play(1000);
  const button = await mode.again();
  expect([canTap(button), button.grayed]).toEqual([true, mode.rests ?? false]);
  expect([VQFightMgr.isFighting, VQAutoExploreMgr.ins._isAutoExplorePaused]).toEqual([
    false,
    false,
  ]);
  expectSameStock(player);
});
