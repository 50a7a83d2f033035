/*
 * Plays pets and the line-up through the game's own screens and a server, and checks what a fight
 * is built from. The first test puts a pet in the tower, lets it grow, restarts the server and
 * then looks at the fighter in the battle. Its steps build on one another: the pet enters before
 * it grows, and the reward is replaced before the fight begins. The second compares the fighters
 * made for the local player with those made for the same player as an opponent.
 */
import { expect, test, vi } from "vitest";
import { asOpponent } from "../../../../server/features/fights";
import { bagOf } from "../../../../server/features/pets/herd";
import { play, until } from "../../../../testing/bench";
import { battleScreen, fightUntil, openSettlement, startFighter } from "../../../../testing/fights";
import { expectSamePets, openPage, petOf } from "../../../../testing/petGrowth";
import { restartServer } from "../../../../testing/server";
import { startGame } from "../../../../testing/startGame";
import { opened, tapThrough } from "../../../../testing/walking";
import { ActorType } from "../../../message/enums";
import { HERO_ID } from "../../../message/lineup";
import { DC } from "../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { PetTowerTbl, VQPetSkinTbl, VQPetTbl, VQSkinTbl, VQSuperWeaponTbl } from "../../tbl";
import { makeLocalPlayerInitParams } from "../combat/combat-player/localParams";
import { makePlayerInitParams } from "../combat/combat-player/playerParams";
import { IDAllocator } from "../combat/logic";
import { JumpView } from "../jump/JumpView";
import { PetDescTab } from "../VQPetDesc/PetDescTab";
import { freshTalent } from "../VQPetTalent/rules";
import { PetMgr } from "./PetMgr";

/**
 * WAY is used twice: as the chosen talent, and as the key of the skin that the pet must wear in
 * battle.
 */
const [WOLF, WAY, GEAR, TOWER, COLLAR] = [10153, 1011, 505, 1242, 505350];

test("a pet that has grown since it entered the tower fights, after a restart, as what it has become", async () => {
  // A function, so the table is read when a step needs the row, first inside `prepare`.
  const row = () => VQPetTbl.getCfg(WOLF)!;
  const game = await startFighter({
    pets: [WOLF],
    stock: { [GEAR]: 30 },
    prepare(player) {
      const way = { frontTalentLv: 11, selectTalent: WAY, talentStage: 1, talentLv: 5 };
      // The four fields of `way` overwrite those of a fresh record; the others keep their starting
      // values.
      player.data.userPetTaletData.petTalenArr.push(Object.assign(freshTalent(row()), way));
      bagOf(player).find(({ cfgId }) => cfgId === WOLF)!.lv = 30;
    },
  });
  PetMgr.putOn(2, petOf(WOLF));
  await play();
  JumpView.jump(TOWER);
  await tapThrough("布阵", "一键上阵", "出战");
  (await opened(UINameConst.VQPetTowerFight)).close();
  FGUIManager.ins.closePanel(UINameConst.VQPetTowerView.uiName);
  const slot = DC.petTower!.pets.findIndex(({ cfgId }) => cfgId === WOLF);
  // Measured before the pet gets its equipment and super weapon. The pet is not placed in the
  // tower again, so a larger value later shows that the tower follows its growth.
  const lifeBefore = DC.getPetTowerProp(slot, "MAXHP");

  await openPage(WOLF, PetDescTab.Equip, UINameConst.VQPetDescEquipView);
  await tapThrough("一键穿戴", "超武", "打造");
  for (const { uiName } of [UINameConst.VQPetSuperWeaponView, UINameConst.VQPetDescMainView])
    FGUIManager.ins.closePanel(uiName);
  const { player } = await restartServer(game);
  expectSamePets(player);
  expect(DC.getPetTowerProp(slot, "MAXHP")).toBeGreaterThan(lifeBefore);

  // Replaces the getter of the row, so that the loot is known: one COLLAR.
  vi.spyOn(PetTowerTbl.getCfg(1)!, "reward", "get").mockReturnValue([[COLLAR, 1]]);
  JumpView.jump(TOWER);
  await tapThrough("开始爬塔", "开战");
  const { _world: world } = await battleScreen();
  const wolf = world.player.actors.find(
    ({ initParams }) => initParams.type === ActorType.Pet && initParams.cfgID === WOLF,
  )!;
  const weapon = VQSuperWeaponTbl.getCfg(row().superWeapon!)!;
  expect(wolf.view.url).toContain(VQSkinTbl.getCfg(VQPetSkinTbl.getCfg(WAY)!.skinID)!.res);
  // Arrays must match in length here, so the pet has the weapon's skill and no other; unnamed
  // fields are ignored.
  expect(wolf.initParams).toMatchObject({
    skills: [{ id: weapon.exSkill1 }],
    petTalentData: { selectTalent: WAY, talentLv: 5 },
    props: { HP: DC.getPetTowerProp(slot, "MAXHP") },
  });

  // The loot of the fight is offered once its settlement is left.
  await fightUntil(openSettlement);
  // Without this wait the next check could pass merely because the panel had no time to open.
  await play(600);
  expect(FGUIManager.ins.getActivePanel(UINameConst.VQPetEquipCompareView.uiName)).toBeFalsy();
  openSettlement()?.onClosePanel();
  expect((await opened(UINameConst.VQPetEquipCompareView)).data.newEquip.cfgId).toBe(COLLAR);
  await tapThrough("穿戴");
});

test("an opponent's hero stands where his player has put him", async () => {
  const { player } = await startGame();
  // The arrays pair by index: the pet goes to 2, the hero to 6.
  PetMgr.inst.sendFormationMsg([2, 6], [petOf(10304).id, HERO_ID]);
  await until(() => PetMgr.getLineupPets().length === 1);
  const own = makeLocalPlayerInitParams(new IDAllocator());
  // Just type and position are compared, as other fields may differ between the two sides.
  expect(makePlayerInitParams(new IDAllocator(), asOpponent(player)).slice(0, 2)).toMatchObject(
    own.slice(0, 2).map(({ type, pos }) => ({ type, pos })),
  );
});
