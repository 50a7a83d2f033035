/*
 * Plays the guide, the tutorial pages and the old book. The guide looks for newcomers share
 * untilPointed, which skips stories until the guide has a target. The book looks come from
 * oldBook, which returns a scenario and its options as a pair to be spread into inGame.
 */
import { tap, tapText, textsOnScreen } from "../../engine";
import { OneArtifactData } from "../message/game/OneArtifactData";
import { DC } from "../src/manager/DataCenter";
import { E } from "../src/manager/E";
import { EventName } from "../src/manager/EventName";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { VQTaskGuideMgr } from "../src/module/VQGuide/VQTaskGuideMgr";
import { film, inGame, play, until } from "./scene";

const newcomer = { player: "created", guided: true } as const;
/**
 * Gives undefined while the guide view is not active, so it can serve as a condition to wait on.
 */
const pointedAt = () =>
  FGUIManager.ins.getActivePanel(UINameConst.VQGuideView.uiName)?.option.target;
const story = () => FGUIManager.ins.getActivePanel(UINameConst.VQDialogView.uiName);

/** Skips the stories until the guide points at something. */
const untilPointed = () => until(() => (story()?.onClickSkip(), pointedAt()));

export const guideFirstStory = inGame(async () => {
  await until(story);
  await play(2500);
}, newcomer);

export const VQGuideView = inGame(untilPointed, newcomer);

export const guideStrayTap = inGame(async () => {
  await untilPointed();
  // Taps the first mask instead of the target the guide points at.
  tap(FGUIManager.ins.getActivePanel(UINameConst.VQGuideView.uiName)!.maskArr[0]!);
  await film(12, 130);
}, newcomer);

const undressed = { ...newcomer, chapter: 2, pointsCleared: 3 };

export const guideAtTheEdge = inGame(untilPointed, undressed);

export const guideInAWindow = inGame(async () => {
  // The wait resolves with the target itself, which is tapped; the second one is for the guide to
  // point again.
  tap(await untilPointed());
  await untilPointed();
}, undressed);

export const taskPointer = inGame(async () => {
  VQTaskGuideMgr.ins.start(1010);
  await film(4, 220);
});

const openTutorial = async (type: number) => {
  E.ins.event(EventName.VQ_OPEN_OR_CLOSE_GAME_PLAY_TUTORIAL_VIEW, [true, type]);
  await until("下一页");
  await play(500);
};

export const VQGamePlayTutorialView = inGame(() => openTutorial(18));

export const tutorialPages = inGame(async () => {
  await openTutorial(201);
  // Films each page before leaving it. The last page offers no 下一页, so it is filmed after the
  // loop: three pages make two rounds and one film more.
  while (textsOnScreen().includes("下一页")) {
    await film(1, 400);
    tapText("下一页");
    await play(400);
  }
  await film(1, 400);
});

/** A chapter's first antiques are found, and the page has been opened to its end. */
const oldBook = (open: () => void, chapter: number, ...found: number[]) =>
  [
    async () => {
      // Written before the view opens, so that it finds them. With no ids, as for oldBookWonder,
      // nothing is added.
      for (const id of found) DC.selfVo.vq_artifact.artifactArr[id] = OneArtifactData.with({ id });
      open();
      // The anchors demand the whole text, so a longer sentence with these words in it does not
      // end the wait.
      await until(() => textsOnScreen().some((words) => /^(继续探宝|知道了)$/.test(words)));
      await play(1200);
    },
    { player: "created", chapter, pointsCleared: 1 },
  ] as const;
const page = (args?: number) => () =>
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQOldBookView, { args });

export const VQOldBookView = inGame(...oldBook(page(), 2, 4011));
export const oldBookVolume = inGame(...oldBook(page(2), 4, 4021, 4022, 4023));
export const oldBookWonder = inGame(...oldBook(page(-1), 4));
export const VQOldArtifactView = inGame(
  ...oldBook(() => FGUIManager.ins.createOrOpenPanel(UINameConst.VQOldArtifactView), 4, 4021, 4022),
);
