CREATE TABLE mail (
    player_id     text NOT NULL,
    -- made from what it is for, so that nothing is sent twice
    id            text NOT NULL,
    title         text NOT NULL,
    content       text NOT NULL,
    reward_code   text NOT NULL,
    created_time  bigint NOT NULL,
    end_time      bigint NOT NULL,
    claimed       boolean NOT NULL DEFAULT FALSE,
    PRIMARY KEY (player_id, id)
);

-- Days and seasons whose end a player has been paid for.
CREATE TABLE settled (
    player_id     text NOT NULL,
    board         text NOT NULL,
    created       bigint NOT NULL,
    PRIMARY KEY (player_id, board)
);
