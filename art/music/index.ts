export { RATE } from "./instruments";
export { perform, secondsOf } from "./perform";
export { type Piece, pieces } from "./pieces";
