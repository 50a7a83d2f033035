/*
 * Brings the antiques into the states that their pages and tips show: newly found, shelved,
 * raised, awakened and mirrored. `kept` runs `keepAll` before a scene's own script, while
 * `arrival` leaves the finds as they are and shows the announcement of one. Scripts change pieces
 * through commands, managers or taps, and wait for the result before a page is opened on it. The
 * pieces are read from `DC.selfVo`, so the order of raising and opening matters.
 */
import { tapText } from "../../engine";
import { eCmdType } from "../message/commands";
import { ArtifactType, IdentifyAction } from "../message/enums";
import { OneArtifactData } from "../message/game/OneArtifactData";
import { isAsking } from "../src/manager/ask";
import { DC, GSMIns } from "../src/manager/DataCenter";
import { EventName } from "../src/manager/EventName";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { JumpView } from "../src/module/jump/JumpView";
import { FGUITipsManager } from "../src/module/Tips/FGUITipsManager";
import { VQAntiqueMgr } from "../src/module/VQAntique/VQAntiqueMgr";
import { VQArtifactSkillMgr } from "../src/module/VQArtifactSkill/VQArtifactSkillMgr";
import { film, type GameOptions, inGame, play, settle, until } from "./scene";

const [BELL, BOX, JADE, BELLS, LAMP, TALLY] = [4011, 4012, 4013, 4021, 4022, 4023];
const TREE = 4101;
/**
 * `player` gets one of each of these. BELL, BOX and JADE are not among them, so scenes that open
 * BELL or BOX count on the player having those anyway.
 */
const FOUND = [BELLS, LAMP, TALLY, 4031, 4032, TREE, 4105];
const player: GameOptions = {
  cLv: 12,
  shipGrade: 36,
  stock: {
    ...Object.fromEntries(FOUND.map((id) => [id, 1])),
    4511: 300,
    4513: 20,
    4601: 300,
    4602: 60,
    634: 9000,
    633: 120,
    614: 40,
    632: 300,
    MONEY: 9_000_000,
  },
};

/** Everything found is identified and stands on its shelf. */
async function keepAll(): Promise<void> {
  for (const id of FOUND) {
    // Ids from TREE on are collected without being identified: 4021 gets both commands, 4101 only
    // the second. For the others the order counts, identifying before collecting.
    if (id !== BOX && id < TREE)
      GSMIns.send(eCmdType.artifactIdentify, [IdentifyAction.Identify, id]);
    GSMIns.send(eCmdType.artifactIdentify, [IdentifyAction.Collect, id]);
  }
  // The commands are sent without waiting in between, so this one wait covers them all. It ends
  // when no piece has a copy left over and each `oldScore` is below zero.
  await until(() =>
    Object.values(DC.selfVo.vq_artifact.artifactArr).every(
      ({ num, oldScore }) => !num && oldScore < 0,
    ),
  );
  await play(2500);
}

/**
 * Raises step by step: the next request goes out only when the manager is no longer asking for the
 * last. `isLevelup` chooses between a level and a star.
 */
const raise = async (id: number, isLevelup: boolean, times: number) => {
  for (let done = 0; done < times; done++) {
    VQAntiqueMgr.inst.raise(id, isLevelup);
    await until(() => !isAsking(VQAntiqueMgr.inst, eCmdType.artifactStarLevelup));
  }
};

/**
 * Reads the current record at each call. Call it inside a script and after the raising, or it
 * gives the piece as it was before, or undefined.
 */
const owned = (id: number) => DC.selfVo.vq_artifact.artifactArr[id];

/**
 * The script is passed as a function, since its pieces are on the shelf only after `keepAll`.
 */
const kept = (script: () => unknown) =>
  inGame(async () => {
    await keepAll();
    await script();
  }, player);

const open = async (name: keyof typeof UINameConst, args?: unknown) => {
  JumpView.openNamed(name, args);
  await settle();
};

/**
 * Skips `keepAll`, so the piece is still unidentified when its announcement is shown. The id has
 * to be set before `show`.
 */
const arrival = (id: number, then = async () => {}) =>
  inGame(async () => {
    const record = FGUITipsManager.ins.getData(EventName.VQ_GET_NEW_ARTIFACT);
    record.id = id;
    record.show();
    await settle();
    await then();
  }, player);

/**
 * Gives back a script without running it, to be handed to `kept` or called within a scene.
 */
const shelf = (kind: ArtifactType) => async () => {
  await open("VQStoryAntiqueBagView", kind);
  tapText("竹溪");
  await settle();
};

export const VQStoryAntiqueBagView = kept(shelf(ArtifactType.Normal));
export const antiqueShelfEmpty = inGame(async () => {
  // Empties the record on the client alone, and before the view is opened, which then has nothing
  // to put on the shelf.
  DC.selfVo.vq_artifact.artifactArr = {};
  await shelf(ArtifactType.Normal)();
});
export const antiqueStories = kept(shelf(ArtifactType.Story));
export const antiqueBest = kept(shelf(ArtifactType.Best));
export const VQAntiqueStarUpView = kept(async () => {
  // Three levels first, then the page, so that `owned` hands over the raised piece.
  await raise(BELL, true, 3);
  await open("VQAntiqueStarUpView", owned(BELL));
});
/** At its last star, a piece wakes up. */
const atTopStar = async () => {
  // Ten star steps take this piece to its last star; waking it is offered only there.
  await raise(BELL, false, 10);
  await open("VQAntiqueStarUpView", owned(BELL));
};
export const antiqueReadyToWake = kept(atTopStar);
export const antiqueWaking = kept(async () => {
  await atTopStar();
  // Needs the panel that `atTopStar` has just opened; without it the `!` would let a TypeError
  // through.
  FGUIManager.ins.getActivePanel(UINameConst.VQAntiqueStarUpView.uiName)!.ui.m_c1.selectedIndex = 1;
  await play(200);
  tapText("开光");
  await film(12, 150);
});
export const antiqueAwake = kept(async () => {
  await atTopStar();
  // Wakes the piece through the manager, not by a tap as above, since only the state afterwards is
  // wanted.
  VQAntiqueMgr.inst.awaken(BELL);
  await until("开光成功");
  await settle();
  // The success panel lies over the page; closing it uncovers the awakened piece.
  FGUIManager.ins.closePanel(UINameConst.VQArtifactUpView.uiName);
  await settle();
});
export const antiqueStoryPiece = kept(() => open("VQAntiqueStarUpView", owned(BOX)));
export const VQZhiBaoStarUpView = kept(async () => {
  // This view takes the id, where `VQAntiqueStarUpView` takes the whole record.
  await raise(TREE, false, 7);
  await open("VQZhiBaoStarUpView", TREE);
});
export const antiqueBestAwake = kept(async () => {
  // The waking below needs far more star steps here than BELL's ten.
  await raise(TREE, false, 25);
  await open("VQZhiBaoStarUpView", TREE);
  tapText("开光");
  await until("开光成功");
  await settle();
});
export const VQArtifactSkillView = kept(async () => {
  // The first skill is raised twice and the second once. The pause gives each raise time to be
  // done before the next.
  for (const skill of [63610, 63610, 63620]) {
    VQArtifactSkillMgr.instance.raise(skill);
    await play(300);
  }
  await open("VQArtifactSkillView");
});
export const VQGetNewArtifactView = arrival(TALLY);
export const antiqueIdentified = arrival(LAMP, async () => {
  await play(800);
  tapText("擦亮鉴定");
  // This word appears only when the identifying is over; the filmed scene below does not wait for
  // it, as it wants the movement.
  await until("收下");
  await play(2200);
});
export const antiqueIdentifying = arrival(LAMP, async () => {
  await play(800);
  tapText("擦亮鉴定");
  await film(12, 160);
});
/** The only copy, seen in a mirror. */
export const antiqueMirrored = kept(async () => {
  await open("VQAntiqueStarUpView", owned(BELL));
  tapText("再鉴定");
  await settle();
  await play(800);
  // The label carries a count, so the tap finds it only while the mirror's number is 1.
  tapText("用镜再照 x1");
  await until("收下");
  await play(2200);
});
export const VQGetNewArtifact2View = arrival(BOX);
export const VQGetNewArtifact3View = arrival(TREE);
export const VQAntiqueLvupSucessView = kept(async () => {
  VQAntiqueMgr.inst.levelUpAll(1);
  await until("满架生光");
});
export const VQArtifactUpView = kept(() => {
  // Two made-up records, before and after: star 2 with one sign, then star 3 with a second. No
  // piece of the player is raised.
  const piece = OneArtifactData.with({ id: BELL, star: 3, score: 62, signs: [104, 202] });
  return open("VQArtifactUpView", [
    OneArtifactData.with({ ...piece, star: 2, signs: [104] }),
    piece,
  ]);
});
export const VQZhibaoStarUpSuccessView = kept(async () => {
  await raise(TREE, false, 5);
  // The view is given its star by hand; the five steps before it only bring the player's own piece
  // along.
  await open("VQZhibaoStarUpSuccessView", [TREE, 4]);
});
export const VQZhenBaoSkillUpSuccessView = kept(() => open("VQZhenBaoSkillUpSuccessView", 1));
export const VQAntiqueShardChange = kept(async () => {
  const record = FGUITipsManager.ins.getData(EventName.VQ_ANTIQUE_SHARD_CHANGE);
  // `Object.assign` returns the record itself, so `show` runs on it with the new fields already
  // set.
  Object.assign(record, { id: JADE, defaultNum: 12 }).show();
  await settle();
});
/**
 * Shows the tip from the id alone, as for a piece that the player need not own; `tipsOwned` adds
 * his own record.
 */
const tips = (id: number) =>
  kept(async () => {
    const record = FGUITipsManager.ins.getData(EventName.VQ_TIPS_ARTIFACT_MAX_LEVEL);
    Object.assign(record, { id }).show();
    await settle();
  });
export const VQTipsArtifactView = tips(4033);
const tipsOwned = (id: number) =>
  kept(async () => {
    const record = FGUITipsManager.ins.getData(EventName.VQ_TIPS_ARTIFACT_MAX_LEVEL);
    // `owned` is called here, inside the script, because the record is complete only after
    // `keepAll`.
    Object.assign(record, { id, artifact: owned(id) }).show();
    await settle();
  });
export const antiqueTipsOwned = tipsOwned(BELLS);
export const antiqueTipsStory = tipsOwned(BOX);
export const antiqueTipsBest = tips(4102);
