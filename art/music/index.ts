export { RATE } from "./instruments";
export { perform } from "./perform";
export { pieces } from "./pieces";
