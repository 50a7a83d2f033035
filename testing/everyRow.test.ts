/** A screen that shows one row of its table has room for each of them. */
import { expect, test } from "vitest";
import { ArtifactType } from "../client/message/enums";
import type { ArgsOfView, ViewName } from "../client/look/frame/viewTypes";
import { OneArtifactData } from "../client/message/game/OneArtifactData";
import { FGUIManager, UINameConst } from "../client/src/manager/FGUI";
import { wonderKinds } from "../client/src/module/VQGuildWonder/rules/places";
import { PetMgr } from "../client/src/module/VQPet/PetMgr";
import {
  VQAntiqueTbl,
  VQArtifactTbl,
  VQCollectibleTalentTbl,
  VQFriendshipLedgerTbl,
  VQHQ2Tbl,
  VQLingBaoTbl,
} from "../client/src/tbl";
import { LONG_FRAME_MS, play } from "./bench";
import { startOnMainScreen } from "./mainScreen";
import { outOfColumn, wordsTooLong } from "./room";
import { PLAYERS } from "./tapper";

const OPENING_MS = 150;

/**
 * Each entry gives one set of `args` for every opening, in the shape its view takes: a bare id, an
 * array or an object. They are functions because the tables are read, and `topTreasures` further
 * down is defined, only by the time the test calls them.
 */
const subjects: { [Name in ViewName]?: () => ArgsOfView<Name>[] } = {
  // Talents of one group share a screen, so each group is opened once.
  VQCollectionTalentUpView: () => [
    ...new Set(VQCollectibleTalentTbl.getAllCfg().map(({ talentGroup }) => talentGroup)),
  ],
  VQFriendshipInfoView: () => VQFriendshipLedgerTbl.getAllCfg().map(({ id }) => id),
  VQGuildWonderView2: () => [...wonderKinds],
  VQHQHLFormView: () => VQHQ2Tbl.getAllCfg().map(({ id }) => id),
  VQLingBaoStarupView: () => VQLingBaoTbl.getAllCfg().map(({ id }) => ({ slot: 1, cfgId: id })),
  VQMagicWeaponStarupView: () =>
    VQAntiqueTbl.getAllCfg().map(({ id }) => [0, [{ id, chipNum: 0 }]]),
  VQPetDescMainView: () => PetMgr.getAllPets().map(({ id }) => [id]),
  VQZhiBaoStarUpView: () => topTreasures().map(({ id }) => id),
};

const topTreasures = () =>
  VQArtifactTbl.getAllCfg().filter(({ type }) => type === ArtifactType.Best);

test("each row has room on its screen", async () => {
  await startOnMainScreen({
    ...PLAYERS.member,
    // This replaces the `prepare` spread in above it, so it has to call the member's own or that
    // setup would be lost. Then he gets every top treasure at level 1, for the ids that
    // `VQZhiBaoStarUpView` is opened with.
    prepare(player) {
      PLAYERS.member.prepare(player);
      for (const { id } of topTreasures())
        player.data.vq_artifact.artifactArr[id] = OneArtifactData.with({ id, lv: 1 });
    },
  });
  const odd = new Set<string>();
  for (const [name, rows] of Object.entries(subjects))
    for (const [at, args] of rows().entries()) {
      // The row in a reported fault is its place in the list, counted from 0, and not its id.
      const view = UINameConst.getUIInfoByKey(name as ViewName)!;
      FGUIManager.ins.createOrOpenPanel2(view, { args });
      await play(OPENING_MS, LONG_FRAME_MS);
      const { ui } = FGUIManager.ins.getActivePanel(view.uiName)!;
      for (const fault of [...outOfColumn(ui), ...wordsTooLong(ui)])
        odd.add(`${name}, row ${at}: ${fault}`);
      // Closed before the next row, so that each is measured in a panel opened with its own
      // `args`.
      FGUIManager.ins.closePanel(view.uiName);
    }
  expect([...odd]).toEqual([]);
});
