-- All rankings: a board is one of them in one season.
CREATE TABLE standing (
    player_id     text NOT NULL,
    board         text NOT NULL,
    score         bigint NOT NULL,
    PRIMARY KEY (player_id, board)
);
CREATE INDEX standing_order ON standing (board, score);

-- Every thousandth of a board, with his place.
CREATE TABLE milestone (
    board         text NOT NULL,
    score         bigint NOT NULL,
    place         bigint NOT NULL,
    PRIMARY KEY (board, score)
);
