/** Simulation, playback and the worlds that join them: fetched for the first fight, by `reserveFight`. */
import "./playback";

export * from "./server-world";
export * from "./world/localWorlds";
