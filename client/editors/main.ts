/** The editors' page: a wide stage with the game running behind it, and the one editor that the address names. */
import { DisplayNode, launch, page, stage, uiRoot } from "../../engine";
import { publishSettings, zvCfg } from "../cfg/zvCfg";
import { installChannel } from "../channels/channel";
import { Main } from "../loginmodule/login/Main";
import { createDuiContext } from "./dui";
import { enterGame } from "./enterGame";
import { type Tool, tools } from "./tools";

/** Two panels of 1300, and room for a fight between them. */
const STAGE = { width: 3700, height: 1750, background: "#122A38" };

const tool = tools[page.parameter("tool") ?? ""];
if (tool) void start(tool);
else showMenu();

async function start({ title, load }: Tool): Promise<void> {
  const state = document.body.appendChild(document.createElement("div"));
  state.id = "state";
  state.textContent = `${title}…`;
  document.title = `探宝: ${title}`;
  try {
    publishSettings();
    zvCfg.debugLayer = undefined; // the testers' page would lie over the panels
    installChannel();
    await launch(STAGE);
    await Main.ins.setUpStage();
    const [entry] = await Promise.all([load(), enterGame()]);
    const root = stage.addChildAt(new DisplayNode(), stage.getChildIndex(uiRoot));
    root.setSize(stage.width, stage.height).opaque = true;
    await entry(root, createDuiContext(root));
    state.remove();
  } catch (error) {
    state.textContent = `${title}打不开：${error instanceof Error ? error.message : String(error)}`;
    throw error;
  }
}

function showMenu(): void {
  const menu = document.body.appendChild(document.createElement("nav"));
  for (const [name, { title }] of Object.entries(tools)) {
    const link = menu.appendChild(document.createElement("a"));
    link.href = `?tool=${name}`;
    link.textContent = title;
  }
}
